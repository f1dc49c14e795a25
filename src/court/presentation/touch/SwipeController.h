#pragma once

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
    // Starts another animation, whose flick is quick enough even at a low speed. Must be called each time the hand
    // appears.
    void StartQuickFlick() {
        for (const auto& animator : animators) animator->Play(Platform::AnimatorId("QuickFlick"));
    }
    void SetColorToStrongShot() {
        swipeLineNormal->SetActive(false);
        swipeLineStrong->SetActive(true);
    }
    // Shows how to swipe so that the ball flies to the middle of the opponent's half. The swipe starts on the player,
    // because the game aims from there, wherever the finger is.
    void ShowFlick(Platform::SceneObject& figure, Platform::Vector3 ballHitAt) {
        player = &figure;
        strokePoint = {ballHitAt.x, 0.0f, ballHitAt.z};
    }
    // Returns the direction of such a swipe as an angle on the screen: in degrees, clockwise from straight up.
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

    Way FlickFromPlayer(const Platform::Camera& view) const;
    Way SwipeOverHere(const Platform::Camera& view) const;
    void DrawLine(const Platform::Camera& view, const Way& way) const;
    void HoldHand(const Platform::Camera& view) const;

    std::vector<Platform::Ref<Platform::Animator>> animators;
    Platform::Ref<Platform::SceneObject> path, finger, hand, swipeLineNormal, swipeLineStrong;
    // The player on whom the swipe starts, and where they hit the ball, on the ground. Set by ShowFlick.
    Platform::Ref<Platform::SceneObject> player;
    Platform::Vector3 strokePoint;
};

}  // namespace Gameplay
