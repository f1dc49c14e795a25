#pragma once

#include "gameplay/simulation/strokes/StrokeUtil.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"

namespace Gameplay {

// Returns the power of a shot with this speed, from 0 to 1. 1 is the player's hardest possible shot.
inline float StrokePower(float speed, const Metagame::GameplayAttributes& attributes,
                         const GameplayParamsAsset& parameters) {
    const float hardest = StrokeUtil::GetMaxPower(attributes) * attributes.MaxShotSpeed();
    return parameters.StrokeSpeedCurve().Evaluate(speed / hardest);
}

// Returns the stroke type `kind` with an additional flag for the strength, which depends on the speed of the shot.
inline StrokeType StrokeTypeOf(StrokeType kind, Platform::Vector3 shot, const Metagame::GameplayAttributes& attributes,
                               const GameplayParamsAsset& parameters) {
    const float speed = shot.Magnitude() * StrokeUtil::GetRallyPower(kind, attributes);
    return StrokeUtil::AddStrokeTypeStrenght(kind, StrokePower(speed, attributes, parameters));
}

}  // namespace Gameplay
