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

// What bots see of their match. They have no client: their systems decide in every step of the server's world and write
// the same inputs that people send, which are then approved or refused alike. All of it must outlive the systems.
struct BotWorld {
    Contexts& contexts;
    const GameConfig& config;
    const GameRemoteConfig& remoteConfig;
    Platform::UniformRandom& random;  // shared by all matches of the process

    int32_t GlobalTick() const { return contexts.game().eCSGlobalClockEntity()->eCSClock().Tick; }
    // Whole ticks, the rest dropped.
    int32_t Ticks(float seconds) const {
        return Platform::Mathf::TruncateToInt(seconds / contexts.game().eCSTimeScale().unscaledFixedDeltaTime());
    }
};

}  // namespace Gameplay
