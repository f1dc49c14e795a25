#include "court/presentation/cameras/PlayerInView.h"

#include <cmath>

#include "platform/math/Mathf.h"
#include "stage/rendering/Camera.h"

namespace Gameplay {

using namespace Platform;

namespace {

// Returns `length`, or 0 if it is negative, with a smooth transition around 0.
float SmoothPositivePart(float length) {
    constexpr float Smooth = 1.2f;
    if (length <= -Smooth) return 0.0f;
    return length >= Smooth ? length : (length + Smooth) * (length + Smooth) / (4.0f * Smooth);
}

}  // namespace

void PlayerInView::OnLateFrame() {
    if (!player) return;
    const auto& camera = *Object().Get<Camera>();
    Transform& eye = Object().transform;
    const Vector3 ahead = eye.Forward(), up = eye.Up(), right = eye.Right();
    const float halfView = std::tan(camera.fieldOfView * 0.5f * Mathf::Deg2Rad);
    // Returns how far a point is below the part of the screen in which the player must stay. `way` leads from the
    // camera to the point.
    const auto tooLow = [&](Vector3 way) { return -Dot(way, up) - halfView * (1.0f - 2.0f * below) * Dot(way, ahead); };
    const Vector3 back = Vector3{-ahead.x, 0.0f, -ahead.z}.Normalized();
    Vector3 place = eye.Position();
    place += back * (SmoothPositivePart(tooLow(player->transform.Position() - place)) / tooLow(back));

    const Vector3 way = player->transform.Position() - place;
    const float aside = Dot(way, right);
    const float farthest = halfView * camera.Aspect() * (1.0f - 2.0f * beside) * Dot(way, ahead);
    eye.SetPosition(place + right * std::copysign(SmoothPositivePart(std::abs(aside) - farthest), aside));
}

}  // namespace Gameplay
