#include "court/presentation/touch/SwipeController.h"

#include <cmath>

#include "core/tasks/Singleton.h"
#include "court/presentation/controls/CourtView.h"

namespace Gameplay {

using Platform::Camera;
using Platform::Vector2;
using Platform::Vector3;

namespace {

// The length of a swipe that makes the ball land in the court, and the size of the animated hand. Both are fractions of
// the screen's height.
constexpr float SwipeLength = 0.23f, HandSize = 0.078f;

Vector3 GroundAt(const Camera& view, Vector2 point) {
    const Platform::Ray ray = view.ScreenPointToRay(point);
    return ray.origin - ray.direction * (ray.origin.y / ray.direction.y);
}

Vector2 SeenAt(const Camera& view, Vector3 place) {
    const Vector3 seen = view.WorldToScreenPoint(place);
    return {seen.x, seen.y};
}

// Returns the direction, on the screen, of a swipe that starts on a player who stands here, and sends a ball from
// `strokePoint` to the middle of the opponent's half.
Vector2 GetSwipeDirection(const Camera& view, Vector3 player, Vector3 strokePoint) {
    constexpr float BehindNet = 8.0f;
    const Vector3 target{0.0f, 0.0f, strokePoint.z < 0.0f ? BehindNet : -BehindNet};
    return (SeenAt(view, player + (target - strokePoint).Normalized()) - SeenAt(view, player)).Normalized();
}

}  // namespace

// Restarts the animation of the hand whenever the hand appears, so that it always shows the whole swipe.
void SwipeController::OnEnabled() {
    for (const auto& animator : animators) {
        animator->Rebind();
        animator->Update(0.0f);
    }
    OnLateFrame();
}

void SwipeController::OnLateFrame() {
    const Platform::Ref<Camera>& view = Marrowvale::ServiceOf<CourtView>(GetEngine()).camera;
    if (!view) return;
    DrawLine(*view, player ? FlickFromPlayer(*view) : SwipeOverHere(*view));
    HoldHand(*view);
}

float SwipeController::LeanOfFlick(const Camera& view, Vector3 strokePoint) {
    const Vector3 below{strokePoint.x, 0.0f, strokePoint.z};
    const Vector2 way = GetSwipeDirection(view, below, below);
    return std::atan2(way.x, way.y) * Platform::Mathf::Rad2Deg;
}

SwipeController::Way SwipeController::FlickFromPlayer(const Camera& view) const {
    const Vector3 place = player->transform.Position();
    const Vector2 begin = SeenAt(view, place), way = GetSwipeDirection(view, place, strokePoint);
    return {begin, begin + way * (SwipeLength * view.PixelRect().height)};
}

SwipeController::Way SwipeController::SwipeOverHere(const Camera& view) const {
    const Platform::Transform& here = Object().transform;
    const Vector2 middle = SeenAt(view, here.Position());
    const Vector2 way = (SeenAt(view, here.Position() + here.Forward()) - middle).Normalized();
    const Vector2 half = way * (0.5f * SwipeLength * view.PixelRect().height);
    return {middle - half, middle + half};
}

void SwipeController::DrawLine(const Camera& view, const Way& way) const {
    constexpr float LengthInTemplate = 3.2f;  // the length of the line in its template, in metres
    const Vector3 from = GroundAt(view, way.from), to = GroundAt(view, way.to);
    path->transform.SetPosition((from + to) * 0.5f);
    path->transform.SetRotation(Platform::Quaternion::LookRotation(to - from));
    path->transform.localScale = {1.0f, 1.0f, Distance(from, to) / LengthInTemplate};
}

// Moves the hand so that its fingertip stays on the drawn line. The hand must be close to the court, because the camera
// clips everything between itself and the wall behind the player.
void SwipeController::HoldHand(const Camera& view) const {
    constexpr float JustBeforeCourt = 0.98f;
    const auto depthOf = [&view](Vector3 place) { return view.WorldToScreenPoint(place).z; };
    const Vector2 tip = SeenAt(view, finger->transform.Position());
    const Vector2 length{0.0f, HandSize * view.PixelRect().height};
    const float depth = JustBeforeCourt * depthOf(GroundAt(view, tip - length));
    const Platform::Transform& eye = view.Object().transform;
    const auto placeAt = [&](Vector2 point) {
        const Platform::Ray ray = view.ScreenPointToRay(point);
        return ray.origin + ray.direction * ((depth - depthOf(ray.origin)) / Dot(ray.direction, eye.Forward()));
    };
    const float size = Distance(placeAt(tip), placeAt(tip - length));
    hand->transform.SetPosition(placeAt(tip));
    hand->transform.SetRotation(eye.Rotation());
    hand->transform.localScale = Vector3::One * (size * finger->transform.localScale.x);
}

}  // namespace Gameplay
