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

// The services that all matches of a process share. They must outlive the matches. The optional services at the end
// exist only on a player's device, not on a match server.
struct MatchServices {
    Platform::Engine& engine;
    const GameplayParametersManager& parameters;
    const IRuntimeConfigurationUtil& configuration;
    const Metagame::ItemConfigCollection& items;
    const Metagame::TourConfig& tours;
    std::string configHash = {};  // hash of all configurations; replays store it to detect changes

    // The touch screen and the camera through which the player currently sees the court. Set both or neither.
    const ITouchScreen* touchScreen = nullptr;
    const IScreenProjection* view = nullptr;

    const Audio::AudioCollectionManager* audio = nullptr;  // if null, the match is silent
};

}  // namespace Gameplay
