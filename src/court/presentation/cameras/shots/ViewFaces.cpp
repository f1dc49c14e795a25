/*
 * Builds part of a camera's view frustum from two cross-sections, and finds where a horizontal
 * plane meets its side and bottom faces. The constructor stores the corners of both sections, and
 * each query makes the faces that it needs from them. A face pairs a normal with its corners, so
 * that one dot product tells whether a point is beyond it. `ClosestPointTo` picks the faces that
 * `target` is beyond, cuts them at the height of `place` and keeps the nearest point of these
 * cuts.
 */
#include "court/presentation/cameras/shots/ViewFaces.h"

#include <cmath>
#include <vector>

#include "gameplay/simulation/geometry/GeometryUtil.h"
#include "gameplay/simulation/geometry/MathUtil.h"
#include "platform/math/Matrix4x4.h"

namespace Gameplay {

using Platform::Matrix4x4;
using Platform::Vector2;
using Platform::Vector3;

namespace {

// Returns the points where the horizontal plane through `place` crosses the edges of one face of the view frustum.
std::vector<Vector3> EdgesAtHeightOf(Vector3 place, const std::array<Vector3, 4>& corners, Vector3 normal,
                                     Vector3 center) {
    const auto line = MathUtil::PlanePlaneIntersection(normal, center, Vector3::Up, place);
    if (!line) return {};
    // Calculate the crossings in two dimensions, in the plane of the face.
    const Vector3 out = normal.Normalized();
    const Vector3 up = Cross(out, (corners[1] - corners[0]).Normalized()).Normalized();
    // Puts the origin at the first corner and the z axis along the normal. Points in the face then
    // have a local z of 0, so x and y are enough to find the crossings.
    const Matrix4x4 plane = Matrix4x4::LookAt(corners[0], corners[0] - out, up), toPlane = plane.Inverse();
    const auto within = [&](Vector3 point) {
        const Vector3 local = toPlane.MultiplyPoint(point);
        return Vector2{local.x, local.y};
    };
    const Vector3 direction = toPlane.MultiplyVector(line->lineVec);
    std::vector<Vector3> crossings;
    // Wraps around from the last corner to the first, so the corners must be listed in order
    // around the face.
    for (size_t i = 0; i < corners.size(); ++i) {
        const auto crossing =
            GeometryUtil::InfiniteLineSegmentIntersection(within(corners[i]), within(corners[(i + 1) % corners.size()]),
                                                          within(line->linePoint), {direction.x, direction.y});
        if (crossing) crossings.push_back(plane.MultiplyPoint({crossing->x, crossing->y, 0.0f}));
    }
    return crossings;
}

// Projects the point onto the line through `a` and `b`. If the projection is between the ends, the
// vectors from it to them point in opposite directions; otherwise the nearer end is the result.
// With ends at 0 and 4, a projection at 6 gives (-6) * (-2) = 12, so `b` is returned.
Vector3 ClosestPointToLineSegment(Vector3 point, Vector3 a, Vector3 b) {
    const Vector3 direction = (b - a).Normalized();
    const Vector3 projected = a + direction * Dot(point - a, direction);
    if (Dot(a - projected, b - projected) < 0.0f) return projected;
    return Distance(a, point) <= Distance(b, point) ? a : b;
}

}  // namespace

ViewFaces::ViewFaces(Vector3 eye, const Platform::CameraState& state)
    : near(Section(eye, state, 3.0f)), far(Section(eye, state, 200.0f)) {}

ViewFaces::Corners ViewFaces::Section(Vector3 eye, const Platform::CameraState& state, float distance) {
    const Vector3 ahead = state.FinalOrientation() * Vector3::Forward;
    // Don't normalise these vectors. They get shorter when the camera looks down, which makes this frustum slightly
    // smaller than the camera's real one. The camera therefore starts to follow a ball just before the ball leaves the
    // screen.
    const Vector3 right = Cross(Vector3::Up, ahead), up = Cross(ahead, right);
    // For a field of view of 60 degrees, this is tan(30°) * 3 = 1.73 in the near section and 115.5
    // in the far one.
    const float halfHeight = std::tan(state.lens.fieldOfView * 0.5f * Platform::Mathf::Deg2Rad) * distance;
    const Vector3 center = eye + ahead * distance, upwards = up * halfHeight,
                  sideways = right * (halfHeight * state.aspect);
    return {center + upwards - sideways, center + upwards + sideways, center - upwards + sideways,
            center - upwards - sideways};
}

Vector3 ViewFaces::Face::Center() const { return (corners[0] + corners[1] + corners[2] + corners[3]) / 4.0f; }

// In this and the next two functions, the order of the factors in the cross product makes the
// normal point outwards. Swapping them would reverse the result of `IsOutside`.
ViewFaces::Face ViewFaces::Left() const {
    return {Cross(far[LeftBottom] - near[LeftBottom], far[LeftTop] - near[LeftBottom]),
            {far[LeftTop], near[LeftTop], near[LeftBottom], far[LeftBottom]}};
}
ViewFaces::Face ViewFaces::Right() const {
    return {Cross(far[RightTop] - near[RightBottom], far[RightBottom] - near[RightBottom]),
            {near[RightTop], far[RightTop], far[RightBottom], near[RightBottom]}};
}
ViewFaces::Face ViewFaces::Bottom() const {
    return {Cross(far[RightBottom] - near[RightBottom], far[LeftBottom] - near[RightBottom]),
            {near[LeftBottom], near[RightBottom], far[RightBottom], far[LeftBottom]}};
}

bool ViewFaces::IsOutside(const Face& face, Vector3 point) {
    return Dot(point - face.Center(), face.normal.Normalized()) > 0.0f;
}

Vector3 ViewFaces::ClosestPointTo(Vector3 place, Vector3 target) const {
    Vector3 best = place;
    float shortest = Platform::Mathf::Infinity;
    for (const Face& face : {Right(), Left(), Bottom()}) {
        if (!IsOutside(face, target)) continue;
        const std::vector<Vector3> edges = EdgesAtHeightOf(place, face.corners, face.normal, face.Center());
        // The segment needs exactly two ends. A face that the plane misses gives no crossings and
        // is skipped.
        if (edges.size() != 2) continue;
        const Vector3 point = ClosestPointToLineSegment(place, edges[0], edges[1]);
        const float distance = Distance(point, place);
        if (distance >= shortest) continue;
        shortest = distance;
        best = point;
    }
    return best;
}

}  // namespace Gameplay
