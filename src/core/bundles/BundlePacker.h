#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "core/bundles/AssetBundleCollection.h"
#include "platform/data/Fields.h"

namespace Gameplay {

// Makes the bundles and their manifest from a folder of asset files. Its file "bundles.json" tells which folders go
// into which bundle; what none of them names goes into the first. The files of the folder "resources" ship as they are,
// the languages of "texts" under hashed names.
class BundlePacker {
public:
    struct Plan {
        std::string Name;
        std::vector<std::string> Folders;
        bool IncludedInBuild = true;  // ships with the game; others are downloaded

        FIELDS(Name, Folders, IncludedInBuild)
    };

    std::filesystem::path assets;
    std::filesystem::path shipped;    // what comes with the game
    std::filesystem::path published;  // what the back-end serves below its address of bundles
    std::string version;              // of the game that they are for

    // The same files give the same bundles, byte for byte. Throws a DataError; what was packed before may be partly
    // replaced then.
    AssetBundleCollection Pack() const;

private:
    std::vector<std::vector<std::filesystem::path>> Distribute(const std::vector<Plan>& plans) const;
};

}  // namespace Gameplay
