#pragma once

#include "gameplay/simulation/strokes/StrokeUtil.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"

namespace Gameplay {

// How hard a shot is among those that the player can hit, from 0 to 1.
inline float StrokePower(StrokeType kind, Platform::Vector3 shot, const Metagame::GameplayAttributes& attributes,
                         const GameplayParamsAsset& parameters) {
    const float power = StrokeUtil::GetRallyPower(kind, attributes);
    const float hardest = StrokeUtil::GetMaxPower(attributes) * attributes.MaxShotSpeed();
    return parameters.StrokeSpeedCurve().Evaluate(shot.Magnitude() * power / hardest);
}

// The kind of a stroke together with its strength.
inline StrokeType StrokeTypeOf(StrokeType kind, Platform::Vector3 shot, const Metagame::GameplayAttributes& attributes,
                               const GameplayParamsAsset& parameters) {
    return StrokeUtil::AddStrokeTypeStrenght(kind, StrokePower(kind, shot, attributes, parameters));
}

}  // namespace Gameplay
