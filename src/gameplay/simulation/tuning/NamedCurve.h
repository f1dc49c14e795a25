#pragma once

#include <string>
#include <vector>

#include "platform/math/AnimationCurve.h"

namespace Gameplay {

using Platform::AnimationCurve;

// One of several curves to choose from.
struct NamedCurve {
    std::string name;
    AnimationCurve curve;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("name", self.name);
        visit("curve", self.curve);
    }
};

// With a second curve that leads back from the values to the times.
struct NamedInvertibleCurve {
    std::string name;
    AnimationCurve curve;
    AnimationCurve inverse;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("name", self.name);
        visit("curve", self.curve);
        visit("inverse", self.inverse);
    }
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
