#pragma once

#include "gameplay/simulation/strokes/StrokeUtil.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"

namespace Gameplay {

// The kind of a stroke together with its strength, which is that of the shot among the hardest that the
// player can hit.
inline StrokeType StrokeTypeOf(StrokeType kind, Platform::Vector3 shot, const Metagame::GameplayAttributes& attributes,
                               const GameplayParamsAsset& parameters) {
    const float power = StrokeUtil::GetRallyPower(kind, attributes);
    const float hardest = StrokeUtil::GetMaxPower(attributes) * attributes.MaxShotSpeed();
    return StrokeUtil::AddStrokeTypeStrenght(
        kind, parameters.StrokeSpeedCurve().Evaluate(shot.Magnitude() * power / hardest));
}

}  // namespace Gameplay
