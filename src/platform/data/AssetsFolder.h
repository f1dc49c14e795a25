#pragma once

#include <filesystem>

namespace Platform {

// Returns the folder with the data files that come with the program. This is TENNIS_ASSETS if it is set, otherwise
// "assets" in the working tree that the program was built in. Throws a DataError if that folder doesn't exist.
std::filesystem::path AssetsFolder();

}  // namespace Platform
