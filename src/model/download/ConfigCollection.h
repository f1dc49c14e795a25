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

// How the game is tuned, as the back-end has it. A configuration that is not used stays empty.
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
    std::string LocalHash;  // of the items

    // Of files that the loader has taken. Throws a std::exception when one is not as it should be; then all will be
    // downloaded anew.
    static ConfigCollection FromFiles(const DownloadableConfigsAsset& names, ConfigLoader& files);

    // Somebody may still own, wear or look at a card, an outfit or a league that has left the game since. Each is still
    // found by its id, and nowhere else.
    void Remember(const ConfigCollection& earlier);
    // Takes other content in place of its own, to which somebody may still refer: that stays as long as this. Remembers
    // what it had.
    void Renew(ConfigCollection newer);

private:
    std::string version;
    std::shared_ptr<const ConfigCollection> former;
};

}  // namespace Metagame
