#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/generated/components/bot.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "gameplay/simulation/tuning/GameRemoteConfig.h"
#include "platform/random/UniformRandom.h"

namespace Gameplay {

// Everything that the bots' systems need from a match. Bots have no client. In every step of the match server's world,
// their systems create the same inputs that clients send for human players. These inputs are then checked in the same
// way. All references must outlive the systems.
struct BotWorld {
    Contexts& contexts;
    const GameConfig& config;
    const GameRemoteConfig& remoteConfig;
    Platform::UniformRandom& random;  // shared by all matches of the process

    int32_t GlobalTick() const { return contexts.game().eCSGlobalClockEntity()->eCSClock().Tick; }
    // Converts seconds to whole ticks, rounded down.
    int32_t Ticks(float seconds) const {
        return Platform::Mathf::TruncateToInt(seconds / contexts.game().eCSTimeScale().unscaledFixedDeltaTime());
    }
};

}  // namespace Gameplay
