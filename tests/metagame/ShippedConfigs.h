#pragma once

#include <boost/json.hpp>

#include "metagame/model/download/ConfigCollection.h"
#include "metagame/model/download/RelativeDates.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"

// The configurations that come with the game, as the back-end hands them out on a day.
namespace ShippedConfigs {

inline boost::json::object Read(const std::string& file, Marrowvale::DateTime now) {
    const auto path = Platform::AssetsFolder() / "metagame" / file;
    return Metagame::WithDates(Platform::LoadDataAsset<boost::json::value>(path), now).as_object();
}

inline std::shared_ptr<Metagame::ConfigCollection> Load(Marrowvale::DateTime now) {
    auto configs = std::make_shared<Metagame::ConfigCollection>();
    configs->TourConfig.UpdateConfig(Read("Tours.json", now));
    configs->ItemsConfig.UpdateConfig(Read("Items.json", now));
    configs->SkinsConfig.UpdateConfig(Read("Skins.json", now));
    configs->LeaguesConfig.UpdateConfig(Read("Leagues.json", now));
    configs->PacksConfig.UpdateConfig(Read("Packs.json", now));
    configs->BotsConfig.UpdateConfig(Read("Bots.json", now));
    configs->EventsConfig.UpdateConfig(Read("Events.json", now));
    configs->AttributesConfig.UpdateConfig(Read("Attributes.json", now));
    configs->PassCardConfig.UpdateConfig(Read("PassCards.json", now));
    configs->PlayerRechargePromotionConfig.UpdateConfig(Read("RechargePromotion.json", now));
    configs->TourRankConfig.UpdateConfig(Read("TourRanks.json", now));
    return configs;
}

}  // namespace ShippedConfigs
