#include "gameplay/presentation/cameras/FeetInView.h"

#include <cmath>

#include "platform/math/Mathf.h"
#include "platform/stage/rendering/Camera.h"

namespace Gameplay {

using namespace Platform;

namespace {

// A length, or none for a negative one; between the two it grows smoothly.
float OnlyPositive(float length) {
    constexpr float Smooth = 0.4f;
    if (length <= -Smooth) return 0.0f;
    return length >= Smooth ? length : (length + Smooth) * (length + Smooth) / (4.0f * Smooth);
}

}  // namespace

void FeetInView::OnLateFrame() {
    if (!player) return;
    Transform& eye = Object().transform;
    const Vector3 ahead = eye.Forward(), up = eye.Up();
    const float halfView = std::tan(Object().Get<Camera>()->fieldOfView * 0.5f * Mathf::Deg2Rad);
    const float lowest = halfView * (1.0f - 2.0f * room);
    // How far below the lowest line of sight a place is.
    const auto below = [&](Vector3 way) { return -Dot(way, up) - lowest * Dot(way, ahead); };
    const float tooLow = below(player->transform.Position() - eye.Position());
    const Vector3 back = Vector3{-ahead.x, 0.0f, -ahead.z}.Normalized();
    eye.SetPosition(eye.Position() + back * (OnlyPositive(tooLow) / below(back)));
}

}  // namespace Gameplay
