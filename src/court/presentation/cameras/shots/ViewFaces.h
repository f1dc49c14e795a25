#pragma once

#include <array>
#include <optional>

#include "stage/cameras/CameraState.h"

namespace Gameplay {

// The left, right and bottom faces of a camera's view frustum. There is no top face, because the camera doesn't follow
// a ball that leaves the view at the top.
class ViewFaces {
public:
    ViewFaces(Platform::Vector3 eye, const Platform::CameraState& state);

    // The next two functions return whether a point is below the view, or to the left or right of it. A point on a face
    // counts as inside.
    bool IsBelow(Platform::Vector3 point) const { return IsOutside(Bottom(), point); }
    bool IsSideways(Platform::Vector3 point) const { return IsOutside(Left(), point) || IsOutside(Right(), point); }

    // Returns the point on the frustum's faces that is closest to `place` and has the same height. Considers only the
    // faces through which an object at `target`, above `place`, has left the view. If these faces have no point at this
    // height, returns `place`.
    Platform::Vector3 ClosestPointTo(Platform::Vector3 place, Platform::Vector3 target) const;

private:
    using Corners = std::array<Platform::Vector3, 4>;
    enum Corner { LeftTop, RightTop, RightBottom, LeftBottom };
    struct Face {
        Platform::Vector3 normal;  // points out of the view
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
