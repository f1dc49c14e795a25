# Headers that are compiled once, for all rooms that name them: a source file reads them in no time. Only what
# hardly ever changes belongs here, since a change compiles all those rooms anew.
function(tennis_precompiled NAME)
  set(SOURCE "${CMAKE_CURRENT_BINARY_DIR}/${NAME}.cpp")
  file(GENERATE OUTPUT "${SOURCE}" CONTENT "// There for its precompiled headers.\n")
  add_library(${NAME} OBJECT "${SOURCE}")
  target_include_directories(${NAME} PRIVATE "${CMAKE_SOURCE_DIR}/src" "${CMAKE_CURRENT_BINARY_DIR}/generated")
  target_precompile_headers(${NAME} PRIVATE ${ARGN})
endfunction()

# Most of a source's time goes into the headers that it reads, which its neighbours read too: up to eight sources of a
# folder are compiled together. Names of one file are therefore unlike those of its neighbours, also in an unnamed
# namespace. TENNIS_TOGETHER=OFF compiles each alone, as editors like it.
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
    # Written only when it changes, and alike in every work tree, so that ccache knows it.
    set(FILE "${CMAKE_CURRENT_BINARY_DIR}/together/${NAME}/${GROUP}.cpp")
    file(CONFIGURE OUTPUT "${FILE}" CONTENT "${TEXT_${GROUP}}" @ONLY)
    list(APPEND MADE "${FILE}")
  endforeach()
  set(${FOUND} ${MADE} PARENT_SCOPE)
endfunction()

# A room is a folder of src/ that is a library of its own, named after it: gameplay/rules is the target gameplay_rules.
# It may use only the rooms named here. A folder below it that is a room itself stands before it and is left out.
#
#   tennis_room(gameplay/rules USES gameplay/simulation net LIBRARIES ICU::uc PRECOMPILED world_headers)
#
# Its tests are the sources of the same folder of tests/, its benchmarks those of bench/; a new source file
# is found without touching any list.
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

# The sources below a room's folder of src/ or tests/, without those of the rooms in it.
function(tennis_sources FOUND TOP FOLDER)
  file(GLOB_RECURSE SOURCES CONFIGURE_DEPENDS "${CMAKE_SOURCE_DIR}/${TOP}/${FOLDER}/*.cpp")
  get_property(ROOMS GLOBAL PROPERTY TENNIS_ROOMS)
  list(FILTER ROOMS INCLUDE REGEX "^${FOLDER}/")
  foreach(INNER ${ROOMS})
    list(FILTER SOURCES EXCLUDE REGEX "/${TOP}/${INNER}/")
  endforeach()
  set(${FOUND} ${SOURCES} PARENT_SCOPE)
endfunction()

# One test program a room, from the folder of tests/ that mirrors it.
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
  # The search for leaks sometimes trips over the threads of the software renderer, which end with the program.
  set(ENVIRONMENT "")
  if(NAME MATCHES "^(stage|ui|scene|court_(presentation|sound|hud))$")
    set(ENVIRONMENT ENVIRONMENT "ASAN_OPTIONS=detect_leaks=0")
  endif()
  # Whole programs take the longest, and so begin.
  set(COST "")
  if(NAME STREQUAL "app")
    set(COST COST 100)
  endif()
  gtest_discover_tests(${NAME}_tests
    WORKING_DIRECTORY "${CMAKE_SOURCE_DIR}"
    DISCOVERY_MODE PRE_TEST
    DISCOVERY_TIMEOUT 60  # a busy machine
    NO_PRETTY_VALUES  # which tell the bytes of most parameters
    PROPERTIES TIMEOUT 600 ${COST} ${ENVIRONMENT})
endfunction()
