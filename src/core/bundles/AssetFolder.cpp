#include "core/bundles/AssetFolder.h"

#include "platform/data/Files.h"

namespace fs = std::filesystem;

namespace Marrowvale {

AssetFolder::AssetFolder(const fs::path& path) : name(path.string()) {
    if (!fs::is_directory(path)) return;
    for (const auto& entry : fs::recursive_directory_iterator(path, fs::directory_options::follow_directory_symlink)) {
        const std::string file = entry.path().filename().string();
        if (!entry.is_regular_file() || file.starts_with('.')) continue;
        const auto [known, isNew] = places.emplace(file, entry.path());
        if (!isNew) {
            throw Platform::DataError("two assets have the same name: " + known->second.string() + " and " +
                                      entry.path().string());
        }
    }
}

std::vector<std::string> AssetFolder::Files() const {
    std::vector<std::string> files;
    for (const auto& [file, place] : places) files.push_back(file);
    return files;
}

std::optional<std::string> AssetFolder::Read(const std::string& file) const {
    const auto place = places.find(file);
    if (place == places.end()) return std::nullopt;
    return Platform::ReadFile(place->second);
}

}  // namespace Marrowvale
