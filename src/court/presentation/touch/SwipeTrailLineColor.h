#pragma once

#include <array>

#include "court/presentation/touch/ISwipeTrail.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Calculates the colour gradient of a swipe's line. The swipe's power (`ratio`) selects a colour from each of three
// scales, and these colours become the start, the middle and the end of the gradient.
class SwipeTrailLineColor final : public Platform::Behaviour, public ISwipeTrailColor {
public:
    const Platform::Gradient& GetGradient(float ratio) override;
    Platform::Color EvaluateColor(float ratio) override { return GetGradient(ratio).Evaluate(ratio).WithAlpha(alpha); }
    Platform::Color GetCurrentColor() const override { return current[2].WithAlpha(alpha); }
    void Touch() override { Pick(0.0f); }
    void Untouch() override {}
    Platform::SceneObject& HostObject() const override { return Object(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("startColor", self.scales[0]);
        visit("midColor", self.scales[1]);
        visit("endColor", self.scales[2]);
        visit("midColorTime", self.midColorTime);
        visit("alpha", self.alpha);
    }

private:
    void Pick(float ratio) {
        for (size_t i = 0; i < scales.size(); ++i) current[i] = scales[i].Evaluate(ratio);
    }

    std::array<Platform::Gradient, 3> scales;
    float midColorTime = 0.5f, alpha = 1.0f;
    std::array<Platform::Color, 3> current;
    Platform::Gradient gradient;
};

}  // namespace Gameplay
