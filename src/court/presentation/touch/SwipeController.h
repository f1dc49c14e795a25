#pragma once

#include <optional>

#include "platform/scene/SceneObject.h"
#include "stage/animation/Animator.h"
#include "stage/rendering/Camera.h"

namespace Gameplay {

// An animated hand that shows the player how to swipe, and draws a line on the court. By default, the hand swipes over
// this object, in the direction that the object faces. Once ShowFlick has been called, the hand shows how to hit a ball
// instead.
class SwipeController final : public Platform::Behaviour {
public:
    void SetAnimationSpeed(float speed) {
        for (const auto& animator : animators) animator->speed = speed;
    }
    void SetColorToStrongShot() {
        swipeLineNormal->SetActive(false);
        swipeLineStrong->SetActive(true);
    }
    // Shows how to swipe so that a ball at this point flies to the middle of the opponent's half.
    void ShowFlick(Platform::Vector3 strokePoint) { striker = {strokePoint.x, 0.0f, strokePoint.z}; }
    // Returns the direction of the swipe that ShowFlick shows, as an angle on the screen: in degrees, clockwise from
    // straight up.
    static float LeanOfFlick(const Platform::Camera& view, Platform::Vector3 strokePoint);

    void OnEnabled() override;
    void OnLateFrame() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("animator", self.animators);
        visit("path", self.path);
        visit("finger", self.finger);
        visit("hand", self.hand);
        visit("swipeLineNormal", self.swipeLineNormal);
        visit("swipeLineStrong", self.swipeLineStrong);
    }

private:
    // A swipe on the screen, in pixels.
    struct Way {
        Platform::Vector2 from, to;
    };

    Way Flick(const Platform::Camera& view) const;
    Way SwipeOverHere(const Platform::Camera& view) const;
    void DrawLine(const Platform::Camera& view, const Way& way) const;
    void HoldHand(const Platform::Camera& view) const;

    std::vector<Platform::Ref<Platform::Animator>> animators;
    Platform::Ref<Platform::SceneObject> path, finger, hand, swipeLineNormal, swipeLineStrong;
    std::optional<Platform::Vector3> striker;  // where the player hits the ball, on the ground; set by ShowFlick
};

}  // namespace Gameplay
