#pragma once

#include <optional>

#include <boost/container/static_vector.hpp>

#include "platform/math/Rect.h"

// Calculates intersections of lines, circles and rectangles on the ground. Points are (x, z) in world space.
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
// The four edges of a rectangle, in this order: left, top, right, bottom.
struct RectEdges {
    explicit RectEdges(const Rect& rect);
    const Edge* begin() const { return edges; }
    const Edge* end() const { return edges + 4; }

private:
    Edge edges[4];
};

// Returns the points where the circle crosses the rectangle's edges, sorted by angle. A corner that lies on the circle
// is returned twice, once for each of its edges.
Intersections RectCircleIntersection(Vector2 circleCenter, float radius, const Rect& inbounds);
int RectCircleIntersectionCount(Vector2 circleCenter, float radius, const Rect& inbounds);
// Appends the points where the circle crosses the segment. There are at most two, or one if the circle only touches the
// segment.
void SegmentCircleIntersection(Intersections& intersections, Vector2 circleCenter, float radius, Vector2 segmentEndA,
                               Vector2 segmentEndB);
int SegmentCircleIntersectionCount(Vector2 circleCenter, float radius, Vector2 segmentEndA, Vector2 segmentEndB);
void SortCirclePoints(Intersections& intersections);

// Returns the points where the segment from origin to pointOnCircle crosses the rectangle's edges, in the same order as
// RectEdges.
Points RectLineIntersection(const Rect& inbounds, Vector2 pointOnCircle, Vector2 origin);

// Returns the intersection of the segment from L1 to L2 with the segment from L3 to L4.
std::optional<Vector2> LineLineIntersection(Vector2 L1, Vector2 L2, Vector2 L3, Vector2 L4);
// Returns the intersection of the segment from L1 to L2 with an infinite line.
std::optional<Vector2> InfiniteLineSegmentIntersection(Vector2 L1, Vector2 L2, Vector2 point, Vector2 direction);
// Returns the intersection of the infinite line through L1 and L2 with the infinite line through L3 and L4.
std::optional<Vector2> InfinteLinesIntersection(Vector2 L1, Vector2 L2, Vector2 L3, Vector2 L4);

// Returns the direction of the point as an angle from 0 to 360 degrees, counter-clockwise from the x axis.
float GetAngle(Vector2 point);

}  // namespace Gameplay::GeometryUtil
