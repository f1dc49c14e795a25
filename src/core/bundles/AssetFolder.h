#pragma once

#include <filesystem>
#include <map>

#include "core/bundles/AssetBundleWrapper.h"
#include "platform/data/AssetsFolder.h"

namespace Marrowvale {

// A folder of assets that nobody has packed, with the folders below it, as it is when this is made.
class AssetFolder : public IAssetFiles {
public:
    // Throws a DataError when two files have one name.
    explicit AssetFolder(const std::filesystem::path& path);

    const std::string& Name() const override { return name; }
    bool Contains(const std::string& file) const override { return places.contains(file); }
    std::vector<std::string> Files() const override;
    std::optional<std::string> Read(const std::string& file) const override;

private:
    std::string name;
    std::map<std::string, std::filesystem::path> places;
};

}  // namespace Marrowvale

namespace Gameplay {

// One of the folders below assets/, read as the bundle that it is packed into.
inline AssetBundleWrapper UnpackedBundle(const std::string& folder) {
    return AssetBundleWrapper(std::make_shared<Marrowvale::AssetFolder>(Platform::AssetsFolder() / folder));
}

}  // namespace Gameplay
