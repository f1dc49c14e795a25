set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)

if(NOT CMAKE_BUILD_TYPE)  # configured without a preset
  set(CMAKE_BUILD_TYPE Release)
endif()

option(TENNIS_SANITIZE "Build with address and undefined-behaviour sanitizers" OFF)

# Clients and servers must compute exactly the same match, so use neither fused multiply-add nor fast-math. The code
# initialises records by naming only some of their fields, and sources are compiled together, so the warnings about both
# are off.
add_compile_options(-ffp-contract=off -Wall -Wextra -Wno-unused-parameter -Wno-missing-field-initializers)
if(CMAKE_CXX_COMPILER_ID STREQUAL "GNU")
  add_compile_options(-Wno-subobject-linkage)
  if(CMAKE_CXX_COMPILER_VERSION VERSION_LESS 13 AND CMAKE_BUILD_TYPE STREQUAL "Release")
    # In some string operations, g++ 12 reports overflows that don't exist, with three different warnings (GCC bug
    # 105329).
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
  # Include only line numbers in the debug information. Stack traces need no more, and linking takes half the time.
  add_compile_options(-g1)
  # These checks would take a fifth of the build time. The address sanitizer finds bad pointers anyway, and the other
  # faults are harmless.
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer
    -fno-sanitize=null,alignment,vptr,pointer-overflow,object-size)
  # Many kernels may place a position-independent program where the address sanitizer of g++ 12 keeps its heap. Such a
  # program crashes or hangs at every fourth start, so link the programs to a fixed address.
  add_link_options(-fsanitize=address,undefined -no-pie)
  # Finds errors that no sanitizer finds, such as reading an empty std::optional, or std::clamp with swapped bounds.
  add_compile_definitions(_GLIBCXX_ASSERTIONS)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  # Work trees in the same folder share their cache, because their paths are made relative to that folder. Precompiled
  # headers are cached, too. Sources that change while they are compiled aren't cached, because the result would be
  # stored under their old content.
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

# Compiling a source takes up to 1.6 GB, so limit the number of parallel jobs if the machine has little memory.
execute_process(COMMAND "${CMAKE_SOURCE_DIR}/tools/build/memory" OUTPUT_VARIABLE MEMORY COMMAND_ERROR_IS_FATAL ANY
  OUTPUT_STRIP_TRAILING_WHITESPACE)
math(EXPR SOURCES_AT_ONCE "(${MEMORY} + 900) / 1500")  # one job with 2 GB
set_property(GLOBAL PROPERTY JOB_POOLS "memory=${SOURCES_AT_ONCE}")
set(CMAKE_JOB_POOL_COMPILE memory)
set(CMAKE_JOB_POOL_LINK memory)
