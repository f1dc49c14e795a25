#include "gameplay/simulation/geometry/GeometryLineRectClampUtil.h"

#include "gameplay/simulation/geometry/GeometryUtil.h"

#include "platform/math/Mathf.h"

namespace Gameplay::GeometryLineRectClampUtil {

namespace {

// Players who would reach the edge after less than this many metres count as standing on it. They don't stop there, but
// run along the edge.
constexpr float AtTheEdge = 0.02f;

}  // namespace

std::optional<Vector2> Clamp(const Rect& walkableArea, Vector2 playerPosition, Vector2 inputPosition) {
    std::optional<Vector2> crossing;
    for (const GeometryUtil::Edge& edge : GeometryUtil::RectEdges(walkableArea)) {
        const auto point = GeometryUtil::LineLineIntersection(edge.from, edge.to, playerPosition, inputPosition);
        if (point) crossing = point;
    }
    return crossing;
}

Vector3 ClampPosition(const Rect& walkableArea, Vector2 playerPosition, Vector2 inputPosition) {
    const auto crossing = Clamp(walkableArea, playerPosition, inputPosition);
    if (crossing && Distance(*crossing, playerPosition) >= AtTheEdge) return {crossing->x, 0.0f, crossing->y};
    return {Platform::Mathf::Clamp(inputPosition.x, walkableArea.XMin(), walkableArea.XMax()), 0.0f,
            Platform::Mathf::Clamp(inputPosition.y, walkableArea.YMin(), walkableArea.YMax())};
}

Vector3 ClampFallback(const Rect& area, Vector3 position) {
    return {Platform::Mathf::Clamp(position.x, area.XMin(), area.XMax()),
            Platform::Mathf::Clamp(position.y, area.YMin(), area.YMax()), position.z};
}

}  // namespace Gameplay::GeometryLineRectClampUtil
