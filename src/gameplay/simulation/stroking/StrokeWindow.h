#pragma once

#include "flight/FixedStep.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

// Returns how many ticks after the planned contact the player can still strike the ball.
inline int32_t StrokeWindowTicks(const GameEntity& player, const GameplayParamsAsset& parameters) {
    return Platform::Mathf::TruncateToInt(GameplayParamsAsset::StrokeToleranceForEntity(player, parameters) /
                                          FixedStep::Seconds());
}

}  // namespace Gameplay
