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

// All configurations that the back-end provides. Those that the game doesn't use stay empty.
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
    std::string LocalHash;  // hash of the cards' files, see ConfigLoader

    // Reads the files that the loader has received. If one is invalid, throws a std::exception and makes the loader
    // forget its copies, so that all files are downloaded again.
    static ConfigCollection FromFiles(const DownloadableConfigsAsset& names, ConfigLoader& files);

    // Keeps the cards, skins and leagues of an earlier version that are missing here, because players may still own,
    // wear or see them. They can be found by id, but aren't in any list.
    void Remember(const ConfigCollection& earlier);
    // Replaces all content if the newer collection differs. The old content stays in memory because others may still
    // refer to it, and its cards, skins and leagues can still be found.
    void Renew(ConfigCollection newer);

private:
    std::string version;
    std::shared_ptr<const ConfigCollection> former;
};

}  // namespace Metagame
