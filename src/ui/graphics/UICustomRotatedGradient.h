#pragma once

#include "platform/math/Gradient.h"
#include "stage/ui/drawing/Graphic.h"
#include "stage/ui/templates/FieldReader.h"

// Colours the picture or text of this object with a gradient at any angle. The direction and the result depend on the
// number of colours.
//
// One or two colours are multiplied with the existing ones. The gradient starts at the bottom at 0 degrees, and at the
// left at 90 degrees. Three or more colours replace the existing ones, and the gradient starts at the left at 0
// degrees. The mesh is then cut where one colour ends, so that each appears exactly as given.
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
