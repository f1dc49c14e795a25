#include "stage/rendering/Camera.h"

#include "platform/loop/Engine.h"
#include "stage/Stage.h"

namespace Platform {

void Camera::OnEnabled() {
    if (Stage* stage = Stage::Of(GetEngine())) stage->rendering.Add(*this);
}

void Camera::OnDisabled() {
    if (Stage* stage = Stage::Of(GetEngine())) stage->rendering.Remove(*this);
}

void Camera::Render() {
    if (Stage* stage = Stage::Of(GetEngine())) stage->rendering.Render(*this);
}

Rect Camera::PixelRect() const {
    Vector2 size;
    if (target) {
        size = {static_cast<float>(target->Width()), static_cast<float>(target->Height())};
    } else if (const Stage* stage = Stage::Of(GetEngine())) {
        size = {static_cast<float>(stage->screen.Width()), static_cast<float>(stage->screen.Height())};
    }
    return {viewport.x * size.x, viewport.y * size.y, viewport.width * size.x, viewport.height * size.y};
}

float Camera::Aspect() const {
    const Rect pixels = PixelRect();
    return pixels.height > 0.0f ? pixels.width / pixels.height : 1.0f;
}

Matrix4x4 Camera::WorldToCamera() const {
    const Transform& transform = Object().transform;
    return Matrix4x4::TRS(transform.Position(), transform.Rotation(), Vector3::One).Inverse();
}

Matrix4x4 Camera::Projection() const {
    if (projection) return *projection;
    return orthographic ? Matrix4x4::Orthographic(orthographicSize * Aspect(), orthographicSize, nearClip, farClip)
                        : Matrix4x4::Perspective(fieldOfView, Aspect(), nearClip, farClip);
}

Vector3 Camera::WorldToScreenPoint(Vector3 point) const {
    const Vector3 seen = WorldToCamera().MultiplyPoint3x4(point);
    const Vector3 clip = Projection().MultiplyPoint(seen);
    const Rect pixels = PixelRect();
    return {pixels.x + (clip.x + 1.0f) * 0.5f * pixels.width, pixels.y + (clip.y + 1.0f) * 0.5f * pixels.height,
            seen.z};
}

Ray Camera::ScreenPointToRay(Vector2 point) const {
    const Rect pixels = PixelRect();
    const float x = (point.x - pixels.x) / pixels.width * 2.0f - 1.0f;
    const float y = (point.y - pixels.y) / pixels.height * 2.0f - 1.0f;
    const Matrix4x4 toWorld = (Projection() * WorldToCamera()).Inverse();
    const Vector3 near = toWorld.MultiplyPoint({x, y, -1.0f});
    const Vector3 far = toWorld.MultiplyPoint({x, y, 1.0f});
    return {near, (far - near).Normalized()};
}

void ImageEffect::OnEnabled() {
    camera = Object().Get<Camera>();
    if (camera) camera->effects.push_back(this);
}

void ImageEffect::OnDisabled() {
    if (camera) std::erase(camera->effects, this);
}

}  // namespace Platform
