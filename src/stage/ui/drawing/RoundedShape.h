#pragma once

#include "stage/ui/drawing/ColorFlow.h"
#include "stage/ui/drawing/UiMesh.h"

namespace Platform {

// A rectangle with round corners.
struct RoundedShape {
    Rect place;
    float radius = 0.0f;
    // How far its edge fades, and at least one pixel for a smooth one: in the canvas's units.
    float softness = 0.0f;
    float pixel = 1.0f;
    // It fades away over this much of its own outer part, the more the further out: a glow.
    float fade = 0.0f;
    // Only a band along its edge, this wide.
    float rim = 0.0f;
    Rect part = Rect::MinMax(UiMesh::NoPicture, UiMesh::NoPicture);  // of a texture
    ColorFlow colors{};

    void AddTo(UiMesh& mesh) const;

private:
    void AddPlain(UiMesh& mesh) const;
    Color32 ColorAt(float y) const { return colors.At((y - place.y) / place.height); }
};

}  // namespace Platform
