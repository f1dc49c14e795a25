#pragma once

#include <filesystem>
#include <map>

#include "core/bundles/AssetBundleWrapper.h"
#include "platform/data/AssetsFolder.h"

namespace Marrowvale {

// Reads asset files directly from a folder and its subfolders, without packing them. Doesn't find files that are added
// after this object was created.
class AssetFolder : public IAssetFiles {
public:
    // Throws a DataError if two files have the same name.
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

// Opens a folder below assets/ as if it had been packed into a bundle.
inline AssetBundleWrapper UnpackedBundle(const std::string& folder) {
    return AssetBundleWrapper(std::make_shared<Marrowvale::AssetFolder>(Platform::AssetsFolder() / folder));
}

}  // namespace Gameplay
