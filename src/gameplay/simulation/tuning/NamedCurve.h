#pragma once

#include <string>
#include <vector>

#include "platform/data/Fields.h"
#include "platform/math/AnimationCurve.h"

namespace Gameplay {

using Platform::AnimationCurve;

// One of several curves to choose from.
struct NamedCurve {
    std::string name;
    AnimationCurve curve;

    FIELDS(name, curve)
};

// With a second curve that leads back from the values to the times.
struct NamedInvertibleCurve {
    std::string name;
    AnimationCurve curve;
    AnimationCurve inverse;

    FIELDS(name, curve, inverse)
};

// Which curve of each choice is played with. Always the first, unless a developer tries another.
struct ActiveCurves {
    int RadialErrorByScoreIndex = 0;
    int RadialErrorMultiplierByNormalizedSwipeSpeedIndex = 0;
    int NormalizedSpeedByTimeIndex = 0;
    int TimeToLandIncreaseByScoreIndex = 0;
    int RelativeNssPenaltyByScoreIndex = 0;

    friend bool operator==(const ActiveCurves&, const ActiveCurves&) = default;
};

}  // namespace Gameplay
