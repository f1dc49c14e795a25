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

// The manifest: every bundle that the client may use. A bundle's position here is its index everywhere.
class AssetBundleCollection {
public:
    struct AssetBundleInfo {
        std::string Name;
        std::string HashString;  // the digest of its file
        uint32_t Crc = 0;
        uint64_t Size = 0;
        bool IncludedInBuild = false;  // never downloaded
        std::vector<int32_t> DependenciesIndexes;

        FIELDS(Name, HashString, Crc, Size, IncludedInBuild, DependenciesIndexes)
    };

    static constexpr const char* DefaultPath = "Bundles";
    static constexpr const char* DefaultFilename = "assetbundlecollection.json";

    std::vector<AssetBundleInfo> assetBundlesInfo;

    // -1 for a name that is not there.
    int IndexOf(std::string_view name) const;

    // An encrypted and compressed text. Parsing throws a DataError for one that is damaged, or that names a bundle
    // twice.
    static AssetBundleCollection ParseAssetBundleCollection(std::string_view text);
    std::string Write() const;

    // Where a bundle, and the manifest itself, ships and is downloaded.
    static std::filesystem::path GetAssetBundleStreamingPath(const Platform::Application& application,
                                                             std::string_view name);
    static std::string GetAssetBundleUrl(const Marrowvale::EnvironmentData& environment, std::string_view name);

    FIELDS(assetBundlesInfo)
};

}  // namespace Gameplay
