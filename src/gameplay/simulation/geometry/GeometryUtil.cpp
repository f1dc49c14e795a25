#include "gameplay/simulation/geometry/GeometryUtil.h"

#include <algorithm>

#include "platform/math/Mathf.h"

namespace Gameplay::GeometryUtil {

namespace {

bool OnSegment(float t) { return t >= 0.0f && t <= 1.0f; }

// Returns where a circle crosses a segment. Each crossing is a fraction of the segment's length, from 0 (its start) to
// 1 (its end).
boost::container::static_vector<float, 2> CircleCrossings(Vector2 center, float radius, Vector2 from, Vector2 to) {
    const Vector2 segment = to - from;
    const Vector2 fromCenter = from - center;
    const float a = segment.SqrMagnitude();
    const float b = 2.0f * Dot(segment, fromCenter);
    const float c = fromCenter.SqrMagnitude() - radius * radius;
    const float discriminant = b * b - 4.0f * a * c;
    boost::container::static_vector<float, 2> crossings;
    if (discriminant < 0.0f) return crossings;
    const float root = std::sqrt(discriminant);
    const float first = (root - b) * 0.5f / a;
    const float second = (-b - root) * 0.5f / a;
    if (OnSegment(first)) crossings.push_back(first);
    if (discriminant != 0.0f && OnSegment(second)) crossings.push_back(second);
    return crossings;
}

struct Crossing {
    Vector2 point;
    float t;  // where on the first line: 0 at L1, 1 at L2
    float u;  // where on the second line: 0 at L3, 1 at L4
};

std::optional<Crossing> Cross(Vector2 L1, Vector2 L2, Vector2 L3, Vector2 L4) {
    const Vector2 first = L1 - L2;
    const Vector2 second = L3 - L4;
    const Vector2 between = L1 - L3;
    const float denominator = first.x * second.y - first.y * second.x;
    if (Platform::Mathf::Approximately(denominator, 0.0f)) return std::nullopt;
    const float t = (between.x * second.y - between.y * second.x) / denominator;
    const float u = -(first.x * between.y - first.y * between.x) / denominator;
    return Crossing{L1 + t * (L2 - L1), t, u};
}

}  // namespace

RectEdges::RectEdges(const Rect& rect) {
    const Vector2 min = rect.Min();
    const Vector2 max = rect.Max();
    edges[0] = {min, {min.x, max.y}};
    edges[1] = {{min.x, max.y}, max};
    edges[2] = {max, {max.x, min.y}};
    edges[3] = {{max.x, min.y}, min};
}

Intersections RectCircleIntersection(Vector2 circleCenter, float radius, const Rect& inbounds) {
    Intersections intersections;
    for (const Edge& edge : RectEdges(inbounds)) {
        SegmentCircleIntersection(intersections, circleCenter, radius, edge.from, edge.to);
    }
    SortCirclePoints(intersections);
    return intersections;
}

int RectCircleIntersectionCount(Vector2 circleCenter, float radius, const Rect& inbounds) {
    int count = 0;
    for (const Edge& edge : RectEdges(inbounds)) {
        count += SegmentCircleIntersectionCount(circleCenter, radius, edge.from, edge.to);
    }
    return count;
}

void SegmentCircleIntersection(Intersections& intersections, Vector2 circleCenter, float radius, Vector2 segmentEndA,
                               Vector2 segmentEndB) {
    for (const float t : CircleCrossings(circleCenter, radius, segmentEndA, segmentEndB)) {
        const Vector2 point = segmentEndB * t + segmentEndA * (1.0f - t);
        intersections.push_back({point, GetAngle(point - circleCenter)});
    }
}

int SegmentCircleIntersectionCount(Vector2 circleCenter, float radius, Vector2 segmentEndA, Vector2 segmentEndB) {
    return static_cast<int>(CircleCrossings(circleCenter, radius, segmentEndA, segmentEndB).size());
}

void SortCirclePoints(Intersections& intersections) {
    std::sort(intersections.begin(), intersections.end(),
              [](const Intersection& a, const Intersection& b) { return a.Angle < b.Angle; });
}

Points RectLineIntersection(const Rect& inbounds, Vector2 pointOnCircle, Vector2 origin) {
    Points points;
    for (const Edge& edge : RectEdges(inbounds)) {
        if (const auto point = LineLineIntersection(origin, pointOnCircle, edge.from, edge.to)) {
            points.push_back(*point);
        }
    }
    return points;
}

std::optional<Vector2> LineLineIntersection(Vector2 L1, Vector2 L2, Vector2 L3, Vector2 L4) {
    const auto crossing = Cross(L1, L2, L3, L4);
    if (!crossing || !OnSegment(crossing->t) || !OnSegment(crossing->u)) return std::nullopt;
    return crossing->point;
}

std::optional<Vector2> InfiniteLineSegmentIntersection(Vector2 L1, Vector2 L2, Vector2 point, Vector2 direction) {
    const auto crossing = Cross(L1, L2, point, point + direction);
    if (!crossing || !OnSegment(crossing->t)) return std::nullopt;
    return crossing->point;
}

std::optional<Vector2> InfinteLinesIntersection(Vector2 L1, Vector2 L2, Vector2 L3, Vector2 L4) {
    const auto crossing = Cross(L1, L2, L3, L4);
    if (!crossing) return std::nullopt;
    return crossing->point;
}

float GetAngle(Vector2 point) {
    float angle = std::atan2(point.y, point.x);
    if (angle < 0.0f) angle += 2.0f * Platform::Mathf::Pi;
    return angle * Platform::Mathf::Rad2Deg;
}

}  // namespace Gameplay::GeometryUtil
