#pragma once

#include "gameplay/simulation/strokes/StrokeUtil.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"

namespace Gameplay {

// Returns how hard a shot with this speed is, from 0 to 1, where 1 is the hardest shot that the player can hit.
inline float StrokePower(float speed, const Metagame::GameplayAttributes& attributes,
                         const GameplayParamsAsset& parameters) {
    const float hardest = StrokeUtil::GetMaxPower(attributes) * attributes.MaxShotSpeed();
    return parameters.StrokeSpeedCurve().Evaluate(speed / hardest);
}

// Adds the flag for the shot's strength to the kind of stroke.
inline StrokeType StrokeTypeOf(StrokeType kind, Platform::Vector3 shot, const Metagame::GameplayAttributes& attributes,
                               const GameplayParamsAsset& parameters) {
    const float speed = shot.Magnitude() * StrokeUtil::GetRallyPower(kind, attributes);
    return StrokeUtil::AddStrokeTypeStrenght(kind, StrokePower(speed, attributes, parameters));
}

}  // namespace Gameplay
