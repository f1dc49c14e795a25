#pragma once

#include <array>

#include "stage/rendering/Mesh.h"

namespace Platform {

// The part of the world that a camera can see. Objects outside of it needn't be drawn.
class Frustum {
public:
    explicit Frustum(const Matrix4x4& viewProjection) {
        const auto& [x, y, z, w] = viewProjection.columns;
        const auto plane = [](float a, float b, float c, float d) { return Vector4{a, b, c, d}; };
        planes = {plane(x.w + x.x, y.w + y.x, z.w + z.x, w.w + w.x), plane(x.w - x.x, y.w - y.x, z.w - z.x, w.w - w.x),
                  plane(x.w + x.y, y.w + y.y, z.w + z.y, w.w + w.y), plane(x.w - x.y, y.w - y.y, z.w - z.y, w.w - w.y),
                  plane(x.w + x.z, y.w + y.z, z.w + z.z, w.w + w.z), plane(x.w - x.z, y.w - y.z, z.w - z.z, w.w - w.z)};
    }

    // Returns false if the box is certainly outside, and true if it might be visible.
    bool Sees(const Bounds& box) const {
        for (const Vector4& p : planes) {
            const float reach =
                std::abs(p.x) * box.extents.x + std::abs(p.y) * box.extents.y + std::abs(p.z) * box.extents.z;
            if (p.x * box.center.x + p.y * box.center.y + p.z * box.center.z + p.w < -reach) return false;
        }
        return true;
    }

private:
    std::array<Vector4, 6> planes;
};

}  // namespace Platform
