/*
 * Finds out which part of the aim error circle lies in the net's shadow, and makes meshes of such
 * areas. ProcessTimeToLandRootsAndInbounds builds the outline from balls that just clear the net,
 * and shifts it so that the target is the origin. The error circle has the same origin, so the two
 * can be clipped against each other. The resulting polygons can then be measured or turned into a
 * mesh. Clipping uses integers, so points are converted to fixed point and back.
 */
#include "gameplay/simulation/netprojection/NetProjectionCalculatorUtil.h"

#include <algorithm>

#include <polyclipping/clipper.hpp>

#include "core/util/FixedPointExtensionUtil.h"
#include "core/util/VectorExtensionUtil.h"
#include "gameplay/simulation/court/TennisCourtPropertiesAsset.h"
#include "gameplay/simulation/netprojection/NetProjectionSolverUtil.h"
#include "platform/math/Mathf.h"

namespace Gameplay::NetProjectionCalculatorUtil {

namespace Mathf = Platform::Mathf;
using Utils::FixedPointExtensionUtil::ToFixed;
using Utils::FixedPointExtensionUtil::ToFloat;
using Utils::VectorExtensionUtil::To2d;
using Utils::VectorExtensionUtil::To3d;

namespace {

// The corners lie on the circle, so the polygon's area is about 1.6% smaller than the circle's.
constexpr int CircleCorners = 20;
// The largest allowed coordinate, in metres. Without this limit, the clipping library's integers would overflow,
// because a ball that barely clears the net can land extremely far away.
constexpr float FarAway = 1e6f;

// Limits each coordinate on its own: (2000000, 10) becomes (1000000, 10).
ClipperLib::IntPoint ToClipper(Vector2 point) {
    return {ToFixed(Mathf::Clamp(point.x, -FarAway, FarAway)), ToFixed(Mathf::Clamp(point.y, -FarAway, FarAway))};
}
Vector2 FromClipper(const ClipperLib::IntPoint& point) {
    return {ToFloat(static_cast<int64_t>(point.X)), ToFloat(static_cast<int64_t>(point.Y))};
}

// Rings don't repeat their first point at the end. They are added to the library as closed paths,
// which connects the last point to the first.
ClipperLib::Path ToClipper(const Ring& ring) {
    ClipperLib::Path path;
    for (const Vector2 point : ring) path.push_back(ToClipper(point));
    return path;
}
Ring FromClipper(const ClipperLib::Path& path) {
    Ring ring;
    for (const ClipperLib::IntPoint& point : path) ring.push_back(FromClipper(point));
    return ring;
}

// Adds all polygons below this node of the tree. An island inside a hole becomes a separate polygon.
void AddPolygons(std::vector<Polygon>& polygons, const ClipperLib::PolyNode& parent) {
    // The children of `parent` must be outlines, so `parent` has to be the root of the tree or a
    // hole. Outlines and holes alternate from level to level.
    for (const ClipperLib::PolyNode* outer : parent.Childs) {
        Polygon polygon{FromClipper(outer->Contour), {}};
        for (const ClipperLib::PolyNode* hole : outer->Childs) polygon.holes.push_back(FromClipper(hole->Contour));
        polygons.push_back(std::move(polygon));
        for (const ClipperLib::PolyNode* hole : outer->Childs) AddPolygons(polygons, *hole);
    }
}

// With the even-odd rule, the direction of a ring doesn't matter. An empty `clip` is left out: a
// union or a difference then keeps the whole subject, but an intersection is empty.
std::vector<Polygon> Clip(ClipperLib::ClipType operation, const std::vector<Ring>& subject, const Ring& clip) {
    ClipperLib::Clipper clipper(ClipperLib::ioStrictlySimple);  // no outline may touch itself
    for (const Ring& ring : subject) clipper.AddPath(ToClipper(ring), ClipperLib::ptSubject, true);
    if (!clip.empty()) clipper.AddPath(ToClipper(clip), ClipperLib::ptClip, true);
    ClipperLib::PolyTree tree;
    clipper.Execute(operation, tree, ClipperLib::pftEvenOdd, ClipperLib::pftEvenOdd);
    std::vector<Polygon> polygons;
    AddPolygons(polygons, tree);
    return polygons;
}

Ring OnGround(const std::vector<Vector3>& points) {
    Ring ring;
    for (const Vector3 point : points) ring.push_back(To2d(point));
    return ring;
}

Ring Corners(const Rect& rect) {
    return {
        {rect.XMin(), rect.YMin()}, {rect.XMin(), rect.YMax()}, {rect.XMax(), rect.YMax()}, {rect.XMax(), rect.YMin()}};
}

// Uses the shoelace formula. The square (0, 0), (2, 0), (2, 2), (0, 2) gives the sum 8 and the
// area 4. The sign depends only on the direction of the ring, so it is dropped.
float Area(const Ring& ring) {
    float area = 0.0f;
    for (size_t i = 0; i < ring.size(); ++i) {
        const Vector2 a = ring[i], b = ring[(i + 1) % ring.size()];
        area += a.x * b.y - a.y * b.x;
    }
    return 0.5f * std::abs(area);
}

}  // namespace

NetProjection ProcessTimeToLandRootsAndInbounds(const TrajectoryMath::WorldConstants& constants,
                                                const TennisCourtPropertiesAsset& court, int32_t samples,
                                                Vector3 ballPosition, Vector3 targetPosition, const Rect& inbounds,
                                                float timeToLand) {
    const bool reverse = targetPosition.z < ballPosition.z;
    const float K = constants.K();
    const float vInf = constants.TerminalVelocity.Magnitude();
    // The vertical speed depends only on the flight time and the ball's height, so one value
    // serves all samples.
    const float v0y = NetProjectionSolverUtil::Getv0y(K, timeToLand, vInf, ballPosition);

    NetProjection projection;
    for (const Vector3 sample : NetProjectionSolverUtil::GetNetSamplePositions(court, samples, reverse)) {
        const auto landings = NetProjectionSolverUtil::GetPosition(K, timeToLand, vInf, v0y, ballPosition, sample);
        if (!landings.empty()) projection.outline.push_back(landings[0]);
        if (landings.size() > 1) projection.secondRoots.push_back(landings[1]);
    }
    if (!projection.secondRoots.empty()) {
        // Going back along the second landings in reverse order makes a closed loop: slow 1, 2, 3,
        // then fast 3, 2, 1. In the same order, the outline would cross itself.
        projection.outline.insert(projection.outline.end(), projection.secondRoots.rbegin(),
                                  projection.secondRoots.rend());
    } else if (!projection.outline.empty()) {
        // Close the outline along the net, from one post to the other.
        Vector3 posts[] = {court.GetNetAdPoint(), court.GetNetDeucePoint()};
        // The samples were taken in the opposite order, so the posts must be swapped as well, or
        // the closing edges would cross.
        if (reverse) std::swap(posts[0], posts[1]);
        for (const Vector3 post : posts) projection.outline.push_back({post.x, 0.0f, post.z});
    } else {
        // No sample has a landing point, so the whole of `inbounds` counts as shadow.
        for (const Vector2 corner : Corners(inbounds)) projection.outline.push_back(To3d(corner));
    }

    // Only `outline` and `inbounds` become relative to the target. `secondRoots` was copied into
    // the outline before this and stays in world space. The y of a Rect is the world's z.
    const Vector3 target{targetPosition.x, 0.0f, targetPosition.z};
    for (Vector3& point : projection.outline) point = point - target;
    projection.inbounds = {inbounds.x - target.x, inbounds.y - target.z, inbounds.width, inbounds.height};
    return projection;
}

// `inbounds` must already be relative to the target. The result is empty if the circle lies
// completely outside it.
std::vector<Ring> GetValidAreadIntersectionPaths(const Rect& inbounds, float errorRadius) {
    ClipperLib::Path circle;
    for (int i = 0; i < CircleCorners; ++i) {
        const float angle = 360.0f / CircleCorners * Mathf::Deg2Rad * static_cast<float>(i);
        circle.push_back(ToClipper(Vector2{std::cos(angle), std::sin(angle)} * errorRadius));
    }
    ClipperLib::Clipper clipper;
    clipper.AddPath(circle, ClipperLib::ptSubject, true);
    clipper.AddPath(ToClipper(Corners(inbounds)), ClipperLib::ptClip, true);
    ClipperLib::Paths paths;
    clipper.Execute(ClipperLib::ctIntersection, paths, ClipperLib::pftEvenOdd, ClipperLib::pftEvenOdd);
    std::vector<Ring> validArea;
    for (const ClipperLib::Path& path : paths) validArea.push_back(FromClipper(path));
    return validArea;
}

// The union with nothing only turns the rings into polygons, so that CalculateArea and
// GenerateMeshFromPolygons can use them.
std::vector<Polygon> GetValidAreaPolygons(const std::vector<Ring>& validArea) {
    return Clip(ClipperLib::ctUnion, validArea, {});
}
// This is the part in the net's shadow if `secondRoots` is empty. Otherwise the outline surrounds
// the reachable area, and GetNetProjectionDifferencePolygons returns the shadow.
std::vector<Polygon> GetNetProjectionIntersectedPolygons(const std::vector<Vector3>& outline,
                                                         const std::vector<Ring>& validArea) {
    return Clip(ClipperLib::ctIntersection, validArea, OnGround(outline));
}
std::vector<Polygon> GetNetProjectionDifferencePolygons(const std::vector<Vector3>& outline,
                                                        const std::vector<Ring>& validArea) {
    return Clip(ClipperLib::ctDifference, validArea, OnGround(outline));
}

// An island in a hole is a polygon of its own, so its area is added again. An outline of 100 with
// a hole of 16 and an island of 4 gives 88.
float CalculateArea(const std::vector<Polygon>& polygons) {
    float area = 0.0f;
    for (const Polygon& polygon : polygons) {
        area += Area(polygon.outline);
        for (const Ring& hole : polygon.holes) area -= Area(hole);
    }
    return area;
}

FlatMesh GenerateMeshFromPolygons(const std::vector<Polygon>& polygons, const Rect& bounds) {
    FlatMesh mesh;
    for (const Polygon& polygon : polygons) {
        std::vector<Vector2> corners = Triangulate(polygon);
        std::ranges::reverse(corners);  // clockwise, as seen from above
        for (const Vector2 corner : corners) {
            // Triangles don't share vertices, so the indices simply count up, three for each
            // triangle.
            mesh.indices.push_back(static_cast<uint32_t>(mesh.vertices.size()));
            mesh.vertices.push_back(To3d(corner));
            // `bounds` must use the same origin as the polygons, and its width and height must not
            // be 0. With x = -2 and width 10, a corner at 3 gets u = 0.5.
            mesh.uvs.push_back({(corner.x - bounds.x) / bounds.width, (corner.y - bounds.y) / bounds.height});
        }
    }
    return mesh;
}

}  // namespace Gameplay::NetProjectionCalculatorUtil
