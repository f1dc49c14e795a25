# Compiles headers once for all rooms that use them, which makes each source compile much faster. Add only headers that
# hardly ever change, because every change recompiles all of these rooms.
function(tennis_precompiled NAME)
  set(SOURCE "${CMAKE_CURRENT_BINARY_DIR}/${NAME}.cpp")
  file(GENERATE OUTPUT "${SOURCE}" CONTENT "// This file exists only so that its headers are precompiled.\n")
  add_library(${NAME} OBJECT "${SOURCE}")
  target_include_directories(${NAME} PRIVATE "${CMAKE_SOURCE_DIR}/src" "${CMAKE_CURRENT_BINARY_DIR}/generated")
  target_precompile_headers(${NAME} PRIVATE ${ARGN})
endfunction()

# Compiles up to eight sources of a folder together, because most of the compile time goes into headers that these
# sources share. Names in a file must therefore differ from those in its neighbours, even in unnamed namespaces.
# TENNIS_TOGETHER=OFF compiles each source alone, which editors need.
option(TENNIS_TOGETHER "Compile neighbouring sources together" ON)
function(tennis_together NAME FOUND)
  set(SOURCES ${${FOUND}})
  if(NOT TENNIS_TOGETHER)
    return()
  endif()
  set(GROUPS)
  set(MADE)
  foreach(SOURCE ${SOURCES})
    file(RELATIVE_PATH PLACE "${CMAKE_SOURCE_DIR}" "${SOURCE}")
    if(PLACE MATCHES "^\\.\\.|^build/")
      list(APPEND MADE "${SOURCE}")
      continue()
    endif()
    string(REGEX REPLACE "^src/" "" PLACE "${PLACE}")
    get_filename_component(FOLDER "${PLACE}" DIRECTORY)
    string(MAKE_C_IDENTIFIER "${FOLDER}" FOLDER)
    if(NOT DEFINED COUNT_${FOLDER})
      set(COUNT_${FOLDER} 0)
    endif()
    math(EXPR GROUP "${COUNT_${FOLDER}} / 8")
    math(EXPR COUNT_${FOLDER} "${COUNT_${FOLDER}} + 1")
    list(APPEND GROUPS "${FOLDER}_${GROUP}")
    string(APPEND TEXT_${FOLDER}_${GROUP} "#include \"${PLACE}\"\n")
  endforeach()
  list(REMOVE_DUPLICATES GROUPS)
  foreach(GROUP ${GROUPS})
    # Rewrite the file only if its content changes. The content is the same in every work tree, so that ccache
    # recognises it.
    set(FILE "${CMAKE_CURRENT_BINARY_DIR}/together/${NAME}/${GROUP}.cpp")
    file(CONFIGURE OUTPUT "${FILE}" CONTENT "${TEXT_${GROUP}}" @ONLY)
    list(APPEND MADE "${FILE}")
  endforeach()
  set(${FOUND} ${MADE} PARENT_SCOPE)
endfunction()

# Adds a room: a folder of src/ that is a library of its own. The target is named after the folder, so gameplay/rules
# becomes gameplay_rules. A room may use only the rooms after USES. If a folder inside a room is a room itself, add it
# before the outer one, which then leaves it out.
#
#   tennis_room(gameplay/rules USES gameplay/simulation net LIBRARIES ICU::uc PRECOMPILED world_headers)
#
# The room's tests and benchmarks are in the folders of the same name in tests/ and bench/. CMake finds new source files
# automatically.
function(tennis_room FOLDER)
  cmake_parse_arguments(ROOM "" "PRECOMPILED" "USES;LIBRARIES;SOURCES" ${ARGN})
  string(REPLACE "/" "_" NAME "${FOLDER}")
  string(REPLACE "/" "_" ROOM_USES "${ROOM_USES}")
  tennis_sources(SOURCES src "${FOLDER}")
  list(FILTER SOURCES EXCLUDE REGEX "/[A-Za-z]*Main\\.cpp$")
  list(APPEND SOURCES ${ROOM_SOURCES})
  tennis_together(${NAME} SOURCES)

  if(SOURCES)
    add_library(${NAME} STATIC ${SOURCES})
    set(SCOPE PUBLIC)
  else()
    add_library(${NAME} INTERFACE)
    set(SCOPE INTERFACE)
  endif()
  target_include_directories(${NAME} ${SCOPE} "${CMAKE_SOURCE_DIR}/src")
  target_link_libraries(${NAME} ${SCOPE} ${ROOM_USES} ${ROOM_LIBRARIES})
  if(SOURCES)
    if(NOT ROOM_PRECOMPILED)
      set(ROOM_PRECOMPILED common_headers)
    endif()
    target_precompile_headers(${NAME} REUSE_FROM ${ROOM_PRECOMPILED})
  endif()
  set_property(GLOBAL APPEND PROPERTY TENNIS_ROOMS "${FOLDER}")
endfunction()

# Lists the sources in a room's folder of src/ or tests/, without those of the rooms inside it.
function(tennis_sources FOUND TOP FOLDER)
  file(GLOB_RECURSE SOURCES CONFIGURE_DEPENDS "${CMAKE_SOURCE_DIR}/${TOP}/${FOLDER}/*.cpp")
  get_property(ROOMS GLOBAL PROPERTY TENNIS_ROOMS)
  list(FILTER ROOMS INCLUDE REGEX "^${FOLDER}/")
  foreach(INNER ${ROOMS})
    list(FILTER SOURCES EXCLUDE REGEX "/${TOP}/${INNER}/")
  endforeach()
  set(${FOUND} ${SOURCES} PARENT_SCOPE)
endfunction()

# Adds the test program of a room, if tests/ has sources for it.
function(tennis_tests FOLDER)
  string(REPLACE "/" "_" NAME "${FOLDER}")
  tennis_sources(SOURCES tests "${FOLDER}")
  if(NOT SOURCES)
    return()
  endif()
  tennis_together(${NAME}_tests SOURCES)
  add_executable(${NAME}_tests ${SOURCES})
  target_include_directories(${NAME}_tests PRIVATE "${CMAKE_SOURCE_DIR}")
  target_link_libraries(${NAME}_tests PRIVATE ${NAME} unheard_exceptions GTest::gmock GTest::gtest_main)
  target_precompile_headers(${NAME}_tests REUSE_FROM test_headers)
  # The leak check sometimes reports the software renderer's threads, which run until the program ends.
  set(ENVIRONMENT "")
  if(NAME MATCHES "^(stage|ui|scene|court_(presentation|sound|hud))$")
    set(ENVIRONMENT ENVIRONMENT "ASAN_OPTIONS=detect_leaks=0")
  endif()
  # Start the tests of whole programs first, because they take the longest.
  set(COST "")
  if(NAME STREQUAL "app")
    set(COST COST 100)
  endif()
  gtest_discover_tests(${NAME}_tests
    WORKING_DIRECTORY "${CMAKE_SOURCE_DIR}"
    DISCOVERY_MODE PRE_TEST
    DISCOVERY_TIMEOUT 60  # for busy machines
    NO_PRETTY_VALUES  # otherwise names contain the bytes of most parameters
    PROPERTIES TIMEOUT 600 ${COST} ${ENVIRONMENT})
endfunction()
