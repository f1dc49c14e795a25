#pragma once

#include <string>

#include "core/config/IRuntimeConfigurationUtil.h"
#include "gameplay/simulation/tuning/GameplayParametersManager.h"
#include "model/cards/ItemConfigCollection.h"
#include "model/matches/TourConfig.h"
#include "platform/loop/Engine.h"

namespace Audio {
class AudioCollectionManager;
}

namespace Gameplay {

class IScreenProjection;
class ITouchScreen;

// What all matches of a program are built from; it outlives them. A match server has less than a player's device: what
// only the latter has stands at the end and may be absent.
struct MatchServices {
    Platform::Engine& engine;
    const GameplayParametersManager& parameters;
    const IRuntimeConfigurationUtil& configuration;
    const Metagame::ItemConfigCollection& items;
    const Metagame::TourConfig& tours;
    std::string configHash = {};  // of all configurations, by which a replay knows those that it was played with

    // Both or none: what the player touches, and the camera through which he sees the court at the moment.
    const ITouchScreen* touchScreen = nullptr;
    const IScreenProjection* view = nullptr;

    const Audio::AudioCollectionManager* audio = nullptr;  // none: the match is silent
};

}  // namespace Gameplay
