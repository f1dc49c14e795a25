/*
 * Lays the hint for a flick on the ground, so that it spans the same part of the screen wherever
 * the camera stands. Nothing happens until ShowFlick has given a camera; from then on the path is
 * fitted anew in each late frame.
 */
#include "gameplay/presentation/touch/SwipeController.h"

#include "platform/stage/rendering/Camera.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

constexpr float PathLength = 3.2f;  // of the template, in metres

Vector3 GroundAt(const Platform::Camera& camera, float height) {
    const Platform::Rect screen = camera.PixelRect();
    const Platform::Ray ray = camera.ScreenPointToRay({screen.Center().x, screen.y + height * screen.height});
    // Where the ray meets height 0: from 10 up with a direction of -0.5 it is 20 along. A level
    // ray has no such place.
    return ray.origin - ray.direction * (ray.origin.y / ray.direction.y);
}

}  // namespace

void SwipeController::ShowFlick(Platform::Camera& camera) { view = &camera; }

void SwipeController::OnLateFrame() {
    if (!view) return;
    const Vector3 begin = GroundAt(*view, FlickBegin), end = GroundAt(*view, FlickEnd);
    // A stretch of 6.4 metres doubles the template.
    const float scale = Distance(begin, end) / PathLength;
    path->transform.SetPosition((begin + end) * 0.5f);
    path->transform.SetRotation(Platform::Quaternion::LookRotation(end - begin));
    path->transform.localScale = {scale, scale, scale};
}

}  // namespace Gameplay
