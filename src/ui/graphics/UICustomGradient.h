#pragma once

#include "stage/ui/drawing/Graphic.h"

// Colours the picture or text of this object with a gradient from one colour to another. The object's own colour is
// ignored.
class UICustomGradient final : public Platform::UiBehaviour, public Platform::IMeshModifier {
public:
    bool horizontal = false;
    float offset = 0.0f;                                  // shifts the gradient, as a share of its length
    Platform::Color startColor = Platform::Color::White;  // at the top or at the left
    Platform::Color endColor = Platform::Color::Black;
    bool animateColor = false;  // moves a horizontal gradient back and forth

    void SetColors(Platform::Color start, Platform::Color end);
    // Call this after you have changed any other field.
    void ForceRedraw();

    void ModifyMesh(Platform::UiMesh& mesh) override;
    void OnFrame() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("across", self.horizontal);
        visit("offset", self.offset);
        visit("from", self.startColor);
        visit("to", self.endColor);
        visit("animated", self.animateColor);
    }

private:
    float animationTime = 0.0f;
    float direction = 1.0f;
};
