#pragma once

#include <filesystem>

namespace Platform {

// The working tree that the program was built in: the closest folder above it that has "assets". Empty without one.
std::filesystem::path WorkingTree();

// Where the programs of this machine keep their settings and data, wherever they are started: the folder "local" of the
// working tree, else beside the program. A game that was given away keeps them in the player's home, where the next one
// finds them, too.
std::filesystem::path LocalFolder();

// What pack_assets makes of the assets. It comes with a game that is given away, and stands in LocalFolder() of others.
std::filesystem::path PackedFolder();

}  // namespace Platform
