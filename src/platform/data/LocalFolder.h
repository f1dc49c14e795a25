#pragma once

#include <filesystem>

namespace Platform {

// The working tree that the program was built in: the closest folder above it that has "assets". Empty without one.
std::filesystem::path WorkingTree();

// Where the programs of this machine keep their settings, packed assets and data, wherever they are started: the folder
// "local" of the working tree, else beside the program.
std::filesystem::path LocalFolder();

}  // namespace Platform
