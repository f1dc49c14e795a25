#pragma once

#include "stage/ui/drawing/Graphic.h"

// Colours the picture or text of its object from one colour to another, whatever its own colour is.
class UICustomGradient final : public Platform::UiBehaviour, public Platform::IMeshModifier {
public:
    bool horizontal = false;
    float offset = 0.0f;                                  // as a share of the way
    Platform::Color startColor = Platform::Color::White;  // above, or left
    Platform::Color endColor = Platform::Color::Black;
    bool animateColor = false;  // lets a horizontal one swing to and fro

    void SetColors(Platform::Color start, Platform::Color end);
    // After any other change.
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
