#pragma once

#include <filesystem>

namespace Platform {

// Where the data files are that come with the program: what TENNIS_ASSETS names, else the folder "assets" of the
// working tree that the program was built in. Throws a DataError when there is none.
std::filesystem::path AssetsFolder();

}  // namespace Platform
