#pragma once

#include <span>

#include "stage/rendering/Mesh.h"

namespace Platform {

struct RibbonPoint {
    Vector3 position;
    float width = 0.1f;
    Color color = Color::White;
    float along = 0.0f;  // u coordinate of the texture
};

// Fills the mesh with a flat band that runs through all points and faces the camera. `eye` is the position of the
// camera.
void BuildRibbon(Mesh& mesh, std::span<const RibbonPoint> points, Vector3 eye);

}  // namespace Platform
