#include "platform/data/AssetsFolder.h"

#include <cstdlib>

#include "platform/data/DataError.h"

namespace Platform {

std::filesystem::path AssetsFolder() {
    if (const char* folder = std::getenv("TENNIS_ASSETS"); folder && *folder) {
        if (!std::filesystem::is_directory(folder)) {
            throw DataError(std::string("TENNIS_ASSETS names no folder: ") + folder);
        }
        return folder;
    }
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe");
    for (auto folder = program.parent_path(); folder != folder.root_path(); folder = folder.parent_path()) {
        if (std::filesystem::is_directory(folder / "assets")) return folder / "assets";
    }
    throw DataError("there is no folder \"assets\" above " + program.string() + "; TENNIS_ASSETS can name one");
}

}  // namespace Platform
