#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "core/bundles/AssetBundleCollection.h"
#include "platform/data/Fields.h"

namespace Gameplay {

// Packs a folder of asset files into bundles and writes their manifest. The file "bundles.json" in this folder assigns
// subfolders to bundles; all other files go into the first bundle. The files in "resources" aren't packed, but ship as
// they are. The language files in "texts" ship under hashed names.
class BundlePacker {
public:
    struct Plan {
        std::string Name;
        std::vector<std::string> Folders;
        bool IncludedInBuild = true;  // false if players download the bundle

        FIELDS(Name, Folders, IncludedInBuild)
    };

    std::filesystem::path assets;
    std::filesystem::path shipped;    // output folder for files that ship with the game
    std::filesystem::path published;  // output folder for files that the back-end serves at bundlesUrl
    std::string version;              // the game version that the bundles are for

    // Writes all bundles and other files, and returns the manifest. The same assets always give identical bundles, byte
    // for byte. Throws a DataError if packing fails. Some bundles might already have been replaced by then.
    AssetBundleCollection Pack() const;

private:
    std::vector<std::vector<std::filesystem::path>> Distribute(const std::vector<Plan>& plans) const;
};

}  // namespace Gameplay
