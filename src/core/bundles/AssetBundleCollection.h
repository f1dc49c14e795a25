#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "core/config/EnvironmentData.h"
#include "platform/data/Fields.h"
#include "platform/loop/Application.h"

namespace Gameplay {

// The manifest: a list of all bundles that the client can load. A bundle's index is its position in this list.
class AssetBundleCollection {
public:
    struct AssetBundleInfo {
        std::string Name;
        std::string HashString;  // the file's digest, see AssetBundle::DigestOf
        uint32_t Crc = 0;
        uint64_t Size = 0;
        bool IncludedInBuild = false;  // ships with the game, and is never downloaded
        std::vector<int32_t> DependenciesIndexes;

        FIELDS(Name, HashString, Crc, Size, IncludedInBuild, DependenciesIndexes)
    };

    static constexpr const char* DefaultPath = "Bundles";
    static constexpr const char* DefaultFilename = "assetbundlecollection.json";

    std::vector<AssetBundleInfo> assetBundlesInfo;

    // Returns -1 if there is no bundle with this name.
    int IndexOf(std::string_view name) const;

    // Parses the manifest, which is encrypted and compressed JSON. Throws a DataError if the text is damaged, if a
    // bundle is listed twice, or if a digest is missing.
    static AssetBundleCollection ParseAssetBundleCollection(std::string_view text);
    std::string Write() const;

    // The next two functions return where a bundle is found: its path in the game's package, and its download address.
    // For the manifest itself, pass DefaultFilename as the name.
    static std::filesystem::path GetAssetBundleStreamingPath(const Platform::Application& application,
                                                             std::string_view name);
    static std::string GetAssetBundleUrl(const Marrowvale::EnvironmentData& environment, std::string_view name);

    FIELDS(assetBundlesInfo)
};

}  // namespace Gameplay
