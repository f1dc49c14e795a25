#pragma once

#include "flight/FixedStep.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

// For how many ticks after his racket could first meet the ball a player may still strike.
inline int32_t StrokeWindowTicks(const GameEntity& player, const GameplayParamsAsset& parameters) {
    return Platform::Mathf::TruncateToInt(GameplayParamsAsset::StrokeToleranceForEntity(player, parameters) /
                                          FixedStep::Seconds());
}

}  // namespace Gameplay
