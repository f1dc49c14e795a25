#include "platform/data/AssetsFolder.h"

#include <cstdlib>

#include "platform/data/DataError.h"
#include "platform/data/LocalFolder.h"

namespace Platform {

std::filesystem::path AssetsFolder() {
    if (const char* folder = std::getenv("TENNIS_ASSETS"); folder && *folder) {
        if (!std::filesystem::is_directory(folder)) {
            throw DataError(std::string("TENNIS_ASSETS is not a folder: ") + folder);
        }
        return folder;
    }
    const std::filesystem::path tree = WorkingTree();
    if (tree.empty()) throw DataError("found no folder \"assets\" above the program; set TENNIS_ASSETS to its path");
    return tree / "assets";
}

}  // namespace Platform
