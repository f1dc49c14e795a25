#pragma once

#include "platform/math/Gradient.h"
#include "stage/ui/drawing/Graphic.h"
#include "stage/ui/templates/FieldReader.h"

// Colours this object's picture or text with a gradient at any angle. The number of colours determines how the gradient
// works:
//
// One or two colours are multiplied with the existing colours. At 0 degrees, the gradient starts at the bottom, and at
// 90 degrees, it starts at the left.
//
// Three or more colours replace the existing colours. At 0 degrees, the gradient starts at the left. The mesh is cut at
// the position of each colour, so that each colour appears exactly as given.
class UICustomRotatedGradient final : public Platform::UiBehaviour, public Platform::IMeshModifier {
public:
    const Platform::Gradient& Gradient() const { return gradient; }
    void SetGradient(Platform::Gradient value);

    void ModifyMesh(Platform::UiMesh& mesh) override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("colors", self.gradient);
        visit("angle", self.angle);
    }

private:
    void Tint(Platform::UiMesh& mesh, Platform::Vector2 direction) const;
    void CutIntoBands(Platform::UiMesh& mesh, Platform::Vector2 direction);
    void MarkMesh();

    Platform::Gradient gradient{Platform::Color::Black, Platform::Color::White};
    float angle = 0.0f;
    Platform::UiMesh original, band;
};
