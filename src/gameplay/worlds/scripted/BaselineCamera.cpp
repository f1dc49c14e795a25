#include "gameplay/worlds/scripted/BaselineCamera.h"

#include <cmath>

#include "platform/math/Mathf.h"

namespace Gameplay {

using Platform::Vector2;
using Platform::Vector3;

BaselineCamera::BaselineCamera(HalfCourtSide side, Vector2 screenSize) : center(screenSize * 0.5f) {
    constexpr float HalfFieldOfView = 25.0f * Platform::Mathf::Deg2Rad;
    const float behind = side == HalfCourtSide::Negative ? -1.0f : 1.0f;
    scale = center.y / std::tan(HalfFieldOfView);
    position = {0.0f, 14.0f, 21.0f * behind};
    forward = (Vector3{0.0f, 0.0f, -1.0f * behind} - position).Normalized();
    right = Cross(Vector3::Up, forward).Normalized();
    up = Cross(forward, right);
}

Vector2 BaselineCamera::WorldToScreenPoint(Vector3 point) const {
    const Vector3 way = point - position;
    const float distance = Dot(way, forward);
    return center + Vector2{Dot(way, right), Dot(way, up)} * (scale / distance);
}

Platform::Ray BaselineCamera::ScreenPointToRay(Vector2 point) const {
    const Vector2 slope = (point - center) / scale;
    return {position, (forward + right * slope.x + up * slope.y).Normalized()};
}

}  // namespace Gameplay
