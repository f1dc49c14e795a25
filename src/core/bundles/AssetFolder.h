#pragma once

#include <filesystem>

#include "core/bundles/AssetBundleWrapper.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/Files.h"

namespace Marrowvale {

// A folder of assets that nobody has packed, for tests and tools.
class AssetFolder : public IAssetFiles {
public:
    explicit AssetFolder(std::filesystem::path path) : path(std::move(path)), name(this->path.string()) {}

    const std::string& Name() const override { return name; }
    bool Contains(const std::string& file) const override { return std::filesystem::exists(path / file); }
    std::optional<std::string> Read(const std::string& file) const override {
        return Contains(file) ? std::optional(Platform::ReadFile(path / file)) : std::nullopt;
    }

private:
    std::filesystem::path path;
    std::string name;
};

}  // namespace Marrowvale

namespace Gameplay {

// One of the folders below assets/, read as the bundle that it is packed into.
inline AssetBundleWrapper UnpackedBundle(const std::string& folder) {
    return AssetBundleWrapper(std::make_shared<Marrowvale::AssetFolder>(Platform::AssetsFolder() / folder));
}

}  // namespace Gameplay
