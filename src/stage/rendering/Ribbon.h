#pragma once

#include <span>

#include "stage/rendering/Mesh.h"

namespace Platform {

struct RibbonPoint {
    Vector3 position;
    float width = 0.1f;
    Color color = Color::White;
    float along = 0.0f;  // the texture's u
};

// Makes a mesh of a band through the points that faces the eye.
void BuildRibbon(Mesh& mesh, std::span<const RibbonPoint> points, Vector3 eye);

}  // namespace Platform
