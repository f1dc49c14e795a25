#pragma once

#include <filesystem>

namespace Platform {

// Returns the working tree that the program was built in: the closest folder above the program that contains "assets".
// Returns an empty path if there is none.
std::filesystem::path WorkingTree();

// Returns the folder for settings and data, which doesn't depend on the current directory. This is "local" in the
// working tree, or beside the program if there is no working tree. A packaged game uses a folder in the player's home
// folder, so that newer versions find the data, too.
std::filesystem::path LocalFolder();

// Returns the folder with the packed assets, which the tool pack_assets creates. This is the game's own folder if the
// game is packaged, otherwise LocalFolder().
std::filesystem::path PackedFolder();

}  // namespace Platform
