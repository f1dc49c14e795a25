#pragma once

#include <filesystem>

namespace Platform {

// Returns the folder with the data files that come with the program. This is the path in the environment variable
// TENNIS_ASSETS or, if that isn't set, "assets" in the working tree that the program was built in. Throws a DataError
// if the folder doesn't exist.
std::filesystem::path AssetsFolder();

}  // namespace Platform
