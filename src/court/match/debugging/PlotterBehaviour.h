#pragma once

#include "platform/math/AnimationCurve.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Records how a value changes over time as a curve that a developer can inspect.
class PlotterBehaviour final : public Platform::Behaviour {
public:
    Platform::AnimationCurve curve;

    void AddKey(float x, float y) {
        auto keys = curve.Keys();
        keys.push_back({x, y});
        curve = Platform::AnimationCurve(std::move(keys));
    }
};

}  // namespace Gameplay
