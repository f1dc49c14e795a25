#pragma once

#include <filesystem>

namespace Platform {

// Returns the working tree that the program was built in: the closest folder above the program that contains "assets".
// Returns an empty path if there is none.
std::filesystem::path WorkingTree();

// Returns the folder for settings and data, independent of the current directory: "local" in the working tree or,
// without a tree, beside the program. A packaged game uses the player's home folder, so that a newer version finds the
// data, too.
std::filesystem::path LocalFolder();

// Returns the folder that contains the output of pack_assets: the game's own folder if it is packaged, otherwise
// LocalFolder().
std::filesystem::path PackedFolder();

}  // namespace Platform
