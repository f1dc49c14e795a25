#pragma once

#include <array>
#include <optional>

#include "stage/cameras/CameraState.h"

namespace Gameplay {

// The left, right and lower side of what a camera sees. Nothing is ever brought back from above.
class ViewFaces {
public:
    ViewFaces(Platform::Vector3 eye, const Platform::CameraState& state);

    // Its points on the edges do not count.
    bool IsBelow(Platform::Vector3 point) const { return IsOutside(Bottom(), point); }
    bool IsSideways(Platform::Vector3 point) const { return IsOutside(Left(), point) || IsOutside(Right(), point); }

    // Where a place on the ground comes into view, for a target above it that is outside. The place itself when there
    // is no such point.
    Platform::Vector3 ClosestPointTo(Platform::Vector3 place, Platform::Vector3 target) const;

private:
    using Corners = std::array<Platform::Vector3, 4>;
    enum Corner { LeftTop, RightTop, RightBottom, LeftBottom };
    struct Face {
        Platform::Vector3 normal;  // out of the view
        Corners corners;
        Platform::Vector3 Center() const;
    };

    static Corners Section(Platform::Vector3 eye, const Platform::CameraState& state, float distance);
    static bool IsOutside(const Face& face, Platform::Vector3 point);

    Face Left() const;
    Face Right() const;
    Face Bottom() const;

    Corners near, far;
};

}  // namespace Gameplay
