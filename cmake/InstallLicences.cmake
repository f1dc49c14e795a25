# Installs the licences of all bundled libraries, typefaces and pictures with the game. The licences of the libraries
# and TYPEFACES are in the Debian packages that contain these files.
set(LICENCES "$ENV{DESTDIR}${CMAKE_INSTALL_PREFIX}/licences")
file(GLOB_RECURSE LIBRARIES "$ENV{DESTDIR}${CMAKE_INSTALL_PREFIX}/lib/*.so*")
list(TRANSFORM LIBRARIES REPLACE ".*/" "*-linux-gnu/")
execute_process(COMMAND dpkg-query --search ${LIBRARIES} ${TYPEFACES}
  OUTPUT_VARIABLE FOUND COMMAND_ERROR_IS_FATAL ANY)
string(REGEX MATCHALL "(^|\n)[^:\n]+" PACKAGES "${FOUND}")
list(TRANSFORM PACKAGES STRIP)
list(REMOVE_DUPLICATES PACKAGES)
foreach(PACKAGE ${PACKAGES})
  configure_file("/usr/share/doc/${PACKAGE}/copyright" "${LICENCES}/${PACKAGE}.txt" COPYONLY)
endforeach()
# Copy the targets of links, because USB sticks usually can't store links.
file(GLOB COMMON RELATIVE "/usr/share/common-licenses" "/usr/share/common-licenses/*")
foreach(LICENCE ${COMMON})
  configure_file("/usr/share/common-licenses/${LICENCE}" "${LICENCES}/common-licenses/${LICENCE}" COPYONLY)
endforeach()

get_filename_component(TREE "${CMAKE_CURRENT_LIST_DIR}" DIRECTORY)
file(COPY "${TREE}/CREDITS.md" DESTINATION "${LICENCES}")
file(GLOB TYPEFACES "${TREE}/assets/fonts/*.LICENSE.txt")
file(COPY ${TYPEFACES} DESTINATION "${LICENCES}")
