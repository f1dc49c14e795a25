#pragma once

#include "stage/ui/drawing/ColorFlow.h"
#include "stage/ui/drawing/UiMesh.h"

namespace Platform {

// Builds the mesh of a rectangle with rounded corners.
struct RoundedShape {
    Rect place;
    float radius = 0.0f;
    // `softness` is the width of the soft edge, `pixel` the size of a screen pixel for antialiasing. Both are in canvas
    // units.
    float softness = 0.0f;
    float pixel = 1.0f;
    // If set, the shape fades out towards its edge, like a glow. The fading part is this wide.
    float fade = 0.0f;
    // If set, only a band of this width along the edge is filled.
    float rim = 0.0f;
    Rect part = Rect::MinMax(UiMesh::NoPicture, UiMesh::NoPicture);  // the part of a texture to show
    ColorFlow colors{};

    void AddTo(UiMesh& mesh) const;

private:
    void AddPlain(UiMesh& mesh) const;
    Color32 ColorAt(float y) const { return colors.At((y - place.y) / place.height); }
};

}  // namespace Platform
