#pragma once

#include <string>

#include "core/config/IRuntimeConfigurationUtil.h"
#include "gameplay/simulation/tuning/GameplayParametersManager.h"
#include "metagame/model/ItemConfigCollection.h"
#include "metagame/model/TourConfig.h"
#include "platform/loop/Engine.h"

namespace Gameplay {

// What all matches of a program are built from; it outlives them.
struct MatchServices {
    Platform::Engine& engine;
    const GameplayParametersManager& parameters;
    const IRuntimeConfigurationUtil& configuration;
    const Metagame::ItemConfigCollection& items;
    const Metagame::TourConfig& tours;
    std::string configHash = {};  // of all configurations, by which a replay knows those that it was played with
};

}  // namespace Gameplay
