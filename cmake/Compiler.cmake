set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)

if(NOT CMAKE_BUILD_TYPE)  # without a preset
  set(CMAKE_BUILD_TYPE Release)
endif()

option(TENNIS_SANITIZE "Build with address and undefined-behaviour sanitizers" OFF)

# Client and server must compute the same match to the last bit: no fused multiply-add, no fast-math.
# Records are filled by naming some of their fields, and sources are compiled together: neither deserves a warning.
add_compile_options(-ffp-contract=off -Wall -Wextra -Wno-unused-parameter -Wno-missing-field-initializers)
if(CMAKE_CXX_COMPILER_ID STREQUAL "GNU")
  add_compile_options(-Wno-subobject-linkage)
  if(CMAKE_CXX_COMPILER_VERSION VERSION_LESS 13 AND CMAKE_BUILD_TYPE STREQUAL "Release")
    # Where a short text stands before another, g++ 12 sees overflows that are none, by three names (GCC's bug 105329).
    add_compile_options(-Wno-stringop-overflow -Wno-restrict -Wno-array-bounds)
  endif()
endif()

# The Release build reads data from strangers, so buffer overflows that the sanitizers missed must end the program.
if(CMAKE_BUILD_TYPE STREQUAL "Release")
  add_compile_options(-U_FORTIFY_SOURCE -D_FORTIFY_SOURCE=2 -fstack-protector-strong)
  add_link_options(-Wl,-z,relro,-z,now)
endif()

if(CMAKE_BUILD_TYPE STREQUAL "Debug")
  add_compile_options(-Og)
endif()

if(TENNIS_SANITIZE)
  # Debug information of lines only: it is all that a stack trace needs and halves the link time.
  add_compile_options(-g1)
  # What is left out costs a fifth of the build: bad pointers are found by the address sanitizer, the rest is harmless.
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer
    -fno-sanitize=null,alignment,vptr,pointer-overflow,object-size)
  add_link_options(-fsanitize=address,undefined)
  # What no sanitizer sees: an empty std::optional that is read, bounds of std::clamp that have changed sides.
  add_compile_definitions(_GLIBCXX_ASSERTIONS)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  # Shared between work trees: paths below the tree's parent count as relative, precompiled headers are cached.
  # Nothing is kept of sources that change while they are compiled: it would be found by what they were before.
  get_filename_component(TREES "${CMAKE_SOURCE_DIR}" DIRECTORY)
  set(CACHED ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${TREES} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1
      CCACHE_SLOPPINESS=pch_defines,time_macros
      ${CMAKE_SOURCE_DIR}/tools/build/compile ${CCACHE})
  set(CMAKE_C_COMPILER_LAUNCHER ${CACHED})
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CACHED})
  if(CMAKE_CXX_COMPILER_ID STREQUAL "GNU")
    add_compile_options(-fpch-preprocess)
  endif()
endif()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

# A source takes up to 1.6 GB: where memory is short, fewer are compiled at once than there are cores.
cmake_host_system_information(RESULT MEMORY QUERY TOTAL_PHYSICAL_MEMORY)
math(EXPR SOURCES_AT_ONCE "(${MEMORY} + 900) / 1500")  # one with 2 GB
set_property(GLOBAL PROPERTY JOB_POOLS "memory=${SOURCES_AT_ONCE}")
set(CMAKE_JOB_POOL_COMPILE memory)
set(CMAKE_JOB_POOL_LINK memory)
