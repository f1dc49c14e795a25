# Packs the game for players without a checkout. tennis.tar.xz runs wherever it is unpacked, on any Linux desktop since
# 2021. If TENNIS_SETTINGS is set, the game connects to the server in these settings.
#
#   cmake --build build/play --target package

# Keep "cmake --install" out of /usr/local: all programs on the system would load the bundled libraries from there.
if(CMAKE_INSTALL_PREFIX STREQUAL "/usr/local")
  set_property(CACHE CMAKE_INSTALL_PREFIX PROPERTY VALUE "${CMAKE_BINARY_DIR}/tennis")
endif()

add_executable(launcher "${CMAKE_SOURCE_DIR}/src/app/launcher/LauncherMain.cpp")
set_target_properties(launcher PROPERTIES OUTPUT_NAME launcher/tennis)
target_link_options(launcher PRIVATE -static)
install(TARGETS launcher RUNTIME DESTINATION .)

# The bundled libraries also find each other through the program's RPATH. Build the program with its final path, because
# CMake would otherwise pad the path with colons, which stand for the current folder.
set_target_properties(tennis PROPERTIES INSTALL_RPATH "$ORIGIN" BUILD_WITH_INSTALL_RPATH ON)
target_link_options(tennis PRIVATE -Wl,--disable-new-dtags)
install(TARGETS tennis RUNTIME_DEPENDENCY_SET libraries RUNTIME DESTINATION lib)

# Don't bundle the libraries that belong to the desktop and its graphics driver, because the driver can't load next to
# older versions of them.
set(DESKTOP_LIBRARIES
  "ld-linux.*|lib(c|m|dl|rt|pthread|resolv|stdc\\+\\+|gcc_s|z|zstd|lzma|expat|ffi)"
  "libX(11|11-xcb|au|cursor|dmcp|ext|fixes|i|randr|render)|libxcb.*|libxkbcommon|libwayland-.*|libdecor-0"
  "lib(drm|gbm|GL|GLX|GLdispatch|OpenGL|EGL|GLESv2)|lib(harfbuzz|freetype|png16|graphite2|brotli.*)"
  "lib(asound|pulse.*|dbus-1|glib-2\\.0|gobject-2\\.0|gio-2\\.0|gmodule-2\\.0|systemd)")
list(JOIN DESKTOP_LIBRARIES "|" DESKTOP_LIBRARIES)
# Newer SDL2 packages only wrap SDL3. They load it at run time, so CMake doesn't find it as a dependency.
find_library(SDL3 libSDL3.so.0)
if(SDL3)
  add_library(sdl3 SHARED IMPORTED)
  set_target_properties(sdl3 PROPERTIES IMPORTED_LOCATION "${SDL3}")
  install(IMPORTED_RUNTIME_ARTIFACTS sdl3 RUNTIME_DEPENDENCY_SET libraries LIBRARY DESTINATION lib)
  file(REAL_PATH "${SDL3}" SDL3)  # what was installed so far is only a symlink
  install(FILES "${SDL3}" DESTINATION lib)
endif()
install(RUNTIME_DEPENDENCY_SET libraries DESTINATION lib PRE_EXCLUDE_REGEXES "^(${DESKTOP_LIBRARIES})\\.so")
# Replace each link by the library itself, because most USB sticks can't store links.
install(CODE [[
  file(GLOB FOUND "$ENV{DESTDIR}${CMAKE_INSTALL_PREFIX}/lib/*")
  foreach(LINK ${FOUND})
    if(IS_SYMLINK "${LINK}")
      file(REAL_PATH "${LINK}" LIBRARY)
      file(RENAME "${LIBRARY}" "${LINK}")
    endif()
  endforeach()
]])

# The launcher uses these libraries only on desktops that lack libdecor or are older than this system. The C library also
# needs its own dynamic linker, which is called "tennis" here, because the game's process gets this name.
set(SYSTEM "/usr/lib/${CMAKE_LIBRARY_ARCHITECTURE}")
file(GLOB RESERVE RELATIVE "${SYSTEM}" "${SYSTEM}/lib*.so.*")
list(FILTER RESERVE INCLUDE REGEX
  "^lib(c|m|dl|rt|pthread|resolv|util|stdc\\+\\+|gcc_s|ffi|wayland-client|decor-0)\\.so\\.[0-9]+$")
foreach(NAME ${RESERVE})
  file(REAL_PATH "${SYSTEM}/${NAME}" LIBRARY)
  string(REGEX MATCH "libdecor" FOLDER "${NAME}")
  install(FILES "${LIBRARY}" DESTINATION "lib/reserve/${FOLDER}" RENAME "${NAME}")
endforeach()
file(REAL_PATH /usr/bin/ld.so LINKER)
install(PROGRAMS "${LINKER}" DESTINATION lib/reserve RENAME tennis)

set(PACKED "${CMAKE_SOURCE_DIR}/local")
install(DIRECTORY "${PACKED}/shipped" DESTINATION .)
install(CODE "if(\"\$ENV{TENNIS_SETTINGS}\" STREQUAL \"\")  # otherwise the server provides this folder
  file(COPY \"${PACKED}/published\" DESTINATION \"\$ENV{DESTDIR}\${CMAKE_INSTALL_PREFIX}\")
endif()")
install(DIRECTORY "${CMAKE_SOURCE_DIR}/assets" DESTINATION .  # except the folders that are shipped as bundles
  REGEX "/assets/(models|pictures|animations|sounds)$" EXCLUDE)
# Include the system's typefaces, because other systems have them in another folder or not at all.
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS "${CMAKE_SOURCE_DIR}/assets/fonts/Fonts.json")
file(READ "${CMAKE_SOURCE_DIR}/assets/fonts/Fonts.json" TYPEFACES)
string(REGEX MATCHALL "/usr/[^\"]+" TYPEFACES "${TYPEFACES}")
list(REMOVE_DUPLICATES TYPEFACES)
install(FILES ${TYPEFACES} DESTINATION assets/fonts)
install(CODE "set(TYPEFACES \"${TYPEFACES}\")")
install(SCRIPT "${CMAKE_SOURCE_DIR}/cmake/InstallLicences.cmake")

set(CPACK_GENERATOR TXZ)
set(CPACK_PACKAGE_FILE_NAME tennis)
set(CPACK_STRIP_FILES ON)
set(CPACK_THREADS 0)
include(CPack)
