#pragma once

#include <span>

#include "stage/rendering/Mesh.h"

namespace Platform {

struct RibbonPoint {
    Vector3 position;
    float width = 0.1f;
    Color color = Color::White;
    float along = 0.0f;  // the texture's u coordinate
};

// Fills the mesh with a band through the points. Its flat side faces the eye, which is the camera's position.
void BuildRibbon(Mesh& mesh, std::span<const RibbonPoint> points, Vector3 eye);

}  // namespace Platform
