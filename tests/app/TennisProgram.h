#pragma once

#include <filesystem>

namespace App {

// The program that players start, beside the tests that were built with it.
inline std::filesystem::path TennisProgram() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "../src/tennis";
}

}  // namespace App
