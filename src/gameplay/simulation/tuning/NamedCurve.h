#pragma once

#include <string>
#include <vector>

#include "platform/data/Fields.h"
#include "platform/math/AnimationCurve.h"

namespace Gameplay {

using Platform::AnimationCurve;

// One of several alternative tuning curves, from which developers can choose by name.
struct NamedCurve {
    std::string name;
    AnimationCurve curve;

    FIELDS(name, curve)
};

// A curve together with its inverse, which maps the curve's values back to its input.
struct NamedInvertibleCurve {
    std::string name;
    AnimationCurve curve;
    AnimationCurve inverse;

    FIELDS(name, curve, inverse)
};

// Selects one curve from each list of alternative tuning curves. All indices are 0, unless a developer tries out other
// curves.
struct ActiveCurves {
    int RadialErrorByScoreIndex = 0;
    int RadialErrorMultiplierByNormalizedSwipeSpeedIndex = 0;
    int NormalizedSpeedByTimeIndex = 0;
    int TimeToLandIncreaseByScoreIndex = 0;
    int RelativeNssPenaltyByScoreIndex = 0;

    friend bool operator==(const ActiveCurves&, const ActiveCurves&) = default;
};

}  // namespace Gameplay
