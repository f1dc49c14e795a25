#pragma once

#include <filesystem>

namespace App {

// Returns the path of the game's executable that was built together with this test.
inline std::filesystem::path TennisProgram() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "../src/tennis";
}

}  // namespace App
