#pragma once

#include "stage/ui/drawing/ColorFlow.h"
#include "stage/ui/drawing/UiMesh.h"

namespace Platform {

// Builds the mesh of a rectangle with rounded corners.
struct RoundedShape {
    Rect place;
    float radius = 0.0f;
    // `softness` is the width of the shape's soft edge. `pixel` is the size of a screen pixel, which is needed for
    // antialiasing. Both are in canvas units.
    float softness = 0.0f;
    float pixel = 1.0f;
    // If greater than 0, the shape fades out towards its edge, like a glow. This is the width of the fading part.
    float fade = 0.0f;
    // If greater than 0, only a border of this width is filled.
    float rim = 0.0f;
    Rect part = Rect::MinMax(UiMesh::NoPicture, UiMesh::NoPicture);  // the visible part of the texture
    ColorFlow colors{};

    void AddTo(UiMesh& mesh) const;

private:
    void AddPlain(UiMesh& mesh) const;
    Color32 ColorAt(float y) const { return colors.At((y - place.y) / place.height); }
};

}  // namespace Platform
