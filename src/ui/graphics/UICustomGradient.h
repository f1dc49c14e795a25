#pragma once

#include "stage/ui/drawing/Graphic.h"

// Colours this object's picture or text with a gradient between two colours. The object's own colour is ignored.
class UICustomGradient final : public Platform::UiBehaviour, public Platform::IMeshModifier {
public:
    bool horizontal = false;
    float offset = 0.0f;                                  // shifts the gradient by this fraction of its length
    Platform::Color startColor = Platform::Color::White;  // colour at the top or left
    Platform::Color endColor = Platform::Color::Black;
    bool animateColor = false;  // moves the gradient back and forth, if it's horizontal

    void SetColors(Platform::Color start, Platform::Color end);
    // Call this after changing one of the fields directly.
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
