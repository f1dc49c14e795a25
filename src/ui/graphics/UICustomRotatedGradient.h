#pragma once

#include "platform/math/Gradient.h"
#include "stage/ui/drawing/Graphic.h"
#include "stage/ui/templates/FieldReader.h"

// Lays a gradient over the picture or text of its object, at any angle. Up to two colours tint what is there, from
// below at 0 degrees and from the left at 90. More than that replace it, from the left at 0 degrees; every one is met
// exactly.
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
