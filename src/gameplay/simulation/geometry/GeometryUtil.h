#pragma once

#include <optional>

#include <boost/container/static_vector.hpp>

#include "platform/math/Rect.h"

// Where lines, circles and rectangles of the ground meet. Points are (x, z) of the world.
namespace Gameplay::GeometryUtil {

using Platform::Rect;
using Platform::Vector2;

struct Intersection {
    Vector2 Point;
    float Angle = 0.0f;  // around the circle's centre, in degrees
};
using Intersections = boost::container::static_vector<Intersection, 8>;
using Points = boost::container::static_vector<Vector2, 4>;

struct Edge {
    Vector2 from;
    Vector2 to;
};
// Left, top, right, bottom.
struct RectEdges {
    explicit RectEdges(const Rect& rect);
    const Edge* begin() const { return edges; }
    const Edge* end() const { return edges + 4; }

private:
    Edge edges[4];
};

// In the order of their angles. A circle through a corner yields it once for each of the two edges.
Intersections RectCircleIntersection(Vector2 circleCenter, float radius, const Rect& inbounds);
int RectCircleIntersectionCount(Vector2 circleCenter, float radius, const Rect& inbounds);
// Appends up to two points. A circle that only touches the segment meets it once.
void SegmentCircleIntersection(Intersections& intersections, Vector2 circleCenter, float radius, Vector2 segmentEndA,
                               Vector2 segmentEndB);
int SegmentCircleIntersectionCount(Vector2 circleCenter, float radius, Vector2 segmentEndA, Vector2 segmentEndB);
void SortCirclePoints(Intersections& intersections);

// Where the way from the origin to the point crosses the rectangle's edges, in their order.
Points RectLineIntersection(const Rect& inbounds, Vector2 pointOnCircle, Vector2 origin);

// The segments L1 to L2 and L3 to L4.
std::optional<Vector2> LineLineIntersection(Vector2 L1, Vector2 L2, Vector2 L3, Vector2 L4);
// The segment L1 to L2 and an endless line.
std::optional<Vector2> InfiniteLineSegmentIntersection(Vector2 L1, Vector2 L2, Vector2 point, Vector2 direction);
// The endless lines through L1 and L2, and through L3 and L4.
std::optional<Vector2> InfinteLinesIntersection(Vector2 L1, Vector2 L2, Vector2 L3, Vector2 L4);

// Counter-clockwise from the x axis, in degrees from 0 to 360.
float GetAngle(Vector2 point);

}  // namespace Gameplay::GeometryUtil
