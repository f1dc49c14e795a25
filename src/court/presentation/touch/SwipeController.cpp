#include "court/presentation/touch/SwipeController.h"

namespace Gameplay {

using Platform::Vector2;
using Platform::Vector3;

namespace {

constexpr float PathLength = 3.2f;  // of the template, in metres

Vector3 GroundAt(const Platform::Camera& camera, Vector2 point) {
    const Platform::Ray ray = camera.ScreenPointToRay(point);
    return ray.origin - ray.direction * (ray.origin.y / ray.direction.y);
}

}  // namespace

void SwipeController::ShowFlick(Platform::Camera& camera, Vector3 strokePoint) {
    constexpr float BehindNet = 8.0f;
    const Vector3 target{0.0f, 0.0f, strokePoint.z < 0.0f ? BehindNet : -BehindNet};
    direction = Vector3{target.x - strokePoint.x, 0.0f, target.z - strokePoint.z}.Normalized();
    striker = {strokePoint.x, 0.0f, strokePoint.z};
    view = &camera;
    OnLateFrame();
}

void SwipeController::OnLateFrame() {
    if (!view) return;
    // A swipe aims from where its player stands in the picture, wherever the finger is. He may be still on his way.
    const Platform::Rect screen = view->PixelRect();
    const Vector2 from{view->WorldToScreenPoint(striker).x, screen.y + FlickBegin * screen.height};
    const Vector3 begin = GroundAt(*view, from);
    const Vector3 ahead = view->WorldToScreenPoint(begin + direction);
    const Vector2 way = (Vector2{ahead.x, ahead.y} - from).Normalized();
    const Vector3 end = GroundAt(*view, from + way * (FlickLength * screen.height));
    const float scale = Distance(begin, end) / PathLength;
    path->transform.SetPosition((begin + end) * 0.5f);
    path->transform.SetRotation(Platform::Quaternion::LookRotation(end - begin));
    path->transform.localScale = {scale, scale, scale};
}

}  // namespace Gameplay
