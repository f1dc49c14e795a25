#include "court/presentation/touch/SwipeLineTrail.h"

#include "platform/loop/Engine.h"

using namespace Platform;

namespace Gameplay {

void SwipeLineTrail::OnEnabled() {
    startWidth = line->startWidth;
    endWidth = line->endWidth;
    if (camera) return;
    if (SceneObject* main = GetEngine().scenes.FindWithTag("MainCamera")) camera = main->Get<Camera>();
}

void SwipeLineTrail::OnDestroyed() {
    StopReturning();
    shake.Kill();
}

Vector3 SwipeLineTrail::Project(Vector2 screenPoint) const {
    if (!camera) return {};
    const auto [origin, direction] = camera->ScreenPointToRay(screenPoint);
    const float distance = direction.y != 0.0f ? (height - origin.y) / direction.y : 0.0f;
    return distance > 0.0f ? origin + direction * distance : Vector3();
}

void SwipeLineTrail::SetSwipePosition(Vector2 position, Vector2 startPosition) {
    SetSwipePosition(Project(position), Project(startPosition));
    WidenHead();
}

void SwipeLineTrail::SetSwipePosition(Vector3 position, Vector3 startPosition) {
    const Vector3 way = position - startPosition;
    magnitude = way.Magnitude();
    line->positions.resize(static_cast<size_t>(steps));
    for (int32_t i = 0; i < steps; ++i) {
        line->positions[i] = startPosition + way * (static_cast<float>(i) / static_cast<float>(steps));
    }
}

void SwipeLineTrail::WidenHead() {
    const auto touched = static_cast<float>(GetEngine().time.time - startTouchTime);
    if (touched < plumpDelay) return;
    float share = Mathf::Clamp01((touched - plumpDelay) / timeToFullPlump);
    if (interpolation == InterpolationType::SmoothStep) share = share * share * (3.0f - 2.0f * share);
    line->endWidth = Mathf::Lerp(endWidth, endWidth * maxPlump, share);
}

void SwipeLineTrail::Touch() {
    StopReturning();
    line->startWidth = startWidth;
    line->endWidth = endWidth;
    startTouchTime = GetEngine().time.time;
    isTouching = true;
}

void SwipeLineTrail::Untouch() {
    if (isTouching) Return();
    isTouching = false;
}

void SwipeLineTrail::Return() {
    const float share = magnitudeRelated ? magnitude * magnitudeMultiplier : 1.0f;
    const float seconds = timeToFullReturn * Mathf::Clamp(share, 0.1f, timeToFullReturn);
    Tweens& tweens = GetEngine().tweens;
    widths = tweens.FromTo(1.0f, 0.0f, seconds, [this](float left) {
        line->startWidth = startWidth * left;
        line->endWidth = endWidth * left;
    });
    widths.SetDelay(returnDelay).SetEase(widthEase);
    if (line->positions.empty()) return;
    points = tweens.FromTo(0.0f, 1.0f, seconds, [this, from = line->positions](float share) {
        for (size_t i = 0; i < from.size(); ++i) line->positions[i] = Lerp(from[i], from.back(), share);
    });
    points.SetDelay(returnDelay).SetEase(returnEase);
}

void SwipeLineTrail::StopReturning() {
    points.Kill();
    widths.Kill();
}

void SwipeLineTrail::AnimateLateInput() {
    constexpr float Seconds = 0.5f, Swings = 30.0f;
    constexpr Vector3 Strength{0.5f, 0.0f, 0.5f};
    Transform& place = Object().transform;
    // If the line is still shaking, finish this animation first. Otherwise, the line wouldn't return to its original
    // place.
    shake.Complete();
    shake = GetEngine().tweens.Shake([&place] { return place.localPosition; }, Strength, Seconds, Swings,
                                     [&place](Vector3 position) { place.localPosition = position; });
}

}  // namespace Gameplay
