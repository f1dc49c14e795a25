#pragma once

#include "gameplay/simulation/strokes/StrokeUtil.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"

namespace Gameplay {

// How hard a ball of that speed is among those that the player can hit, from 0 to 1.
inline float StrokePower(float speed, const Metagame::GameplayAttributes& attributes,
                         const GameplayParamsAsset& parameters) {
    const float hardest = StrokeUtil::GetMaxPower(attributes) * attributes.MaxShotSpeed();
    return parameters.StrokeSpeedCurve().Evaluate(speed / hardest);
}

// The kind of a stroke together with its strength.
inline StrokeType StrokeTypeOf(StrokeType kind, Platform::Vector3 shot, const Metagame::GameplayAttributes& attributes,
                               const GameplayParamsAsset& parameters) {
    const float speed = shot.Magnitude() * StrokeUtil::GetRallyPower(kind, attributes);
    return StrokeUtil::AddStrokeTypeStrenght(kind, StrokePower(speed, attributes, parameters));
}

}  // namespace Gameplay
