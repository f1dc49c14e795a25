#pragma once

#include "platform/math/Color.h"
#include "platform/stage/ui/drawing/UiMesh.h"

namespace Platform {

// A rectangle with round corners.
struct RoundedShape {
    Rect place;
    float radius = 0.0f;
    // How far its edge fades, and at least one pixel for a smooth one: in the canvas's units.
    float softness = 0.0f;
    float pixel = 1.0f;
    Rect part = Rect::MinMax(UiMesh::NoPicture, UiMesh::NoPicture);  // of a texture
    Color upper = Color::White, lower = Color::White;

    void AddTo(UiMesh& mesh) const;
};

}  // namespace Platform
