#pragma once

#include "platform/math/AnimationCurve.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Records a value over time. A developer can inspect the resulting curve.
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
