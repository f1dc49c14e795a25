#pragma once

#include <memory>
#include <string>

#include "model/bots/BotsConfig.h"
#include "model/cards/ItemConfigCollection.h"
#include "model/cards/SkinConfigInfoCollection.h"
#include "model/cards/attributes/AttributesConfig.h"
#include "model/events/EventsConfig.h"
#include "model/events/TourRankConfig.h"
#include "model/leagues/LeaguesConfig.h"
#include "model/matches/TourConfig.h"
#include "model/passes/PassCardConfig.h"
#include "model/shop/PacksConfig.h"
#include "model/shop/PlayerRechargePromotionConfig.h"

namespace Metagame {

class ConfigLoader;
struct DownloadableConfigsAsset;

// All configurations that the back-end provides. A configuration that the game doesn't use stays empty.
struct ConfigCollection {
    Metagame::TourConfig TourConfig;
    ItemConfigCollection ItemsConfig;
    SkinConfigInfoCollection SkinsConfig;
    Metagame::LeaguesConfig LeaguesConfig;
    Metagame::PacksConfig PacksConfig;
    Metagame::BotsConfig BotsConfig;
    Metagame::EventsConfig EventsConfig;
    Metagame::AttributesConfig AttributesConfig;
    Metagame::PassCardConfig PassCardConfig;
    Metagame::PlayerRechargePromotionConfig PlayerRechargePromotionConfig;
    Metagame::TourRankConfig TourRankConfig;
    std::string LocalHash;  // hash of the files with cards (see ConfigLoader)

    // Reads the files from the loader. If a file is invalid, makes the loader forget its stored copies, so that all
    // files are downloaded again, and throws a std::exception.
    static ConfigCollection FromFiles(const DownloadableConfigsAsset& names, ConfigLoader& files);

    // Remembers the cards, skins and leagues of an earlier version that are missing here, because players might still
    // own, wear or see them. They can be found by ID, but functions that return a list of all cards, skins or leagues
    // leave them out.
    void Remember(const ConfigCollection& earlier);
    // Replaces the whole content if the newer collection is different. The old content stays in memory, because other
    // objects might still have pointers to it. Its cards, skins and leagues can still be found by ID.
    void Renew(ConfigCollection newer);

private:
    std::string version;
    std::shared_ptr<const ConfigCollection> former;
};

}  // namespace Metagame
