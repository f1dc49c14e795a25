#pragma once

#include <string>

#include "metagame/model/ItemConfigCollection.h"
#include "metagame/model/TourConfig.h"
#include "metagame/model/bots/BotsConfig.h"

namespace Metagame {

class ConfigLoader;
struct DownloadableConfigsAsset;

// How the game is tuned, as the back-end has it.
struct ConfigCollection {
    Metagame::TourConfig TourConfig;
    ItemConfigCollection ItemsConfig;
    Metagame::BotsConfig BotsConfig;
    std::string LocalHash;  // of the items

    // Of files that the loader has taken. Throws a DataError when one is not as it should be.
    static ConfigCollection FromFiles(const DownloadableConfigsAsset& names, const ConfigLoader& files);
};

}  // namespace Metagame
