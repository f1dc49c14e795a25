#pragma once

#include <optional>

#include "platform/scene/SceneObject.h"
#include "stage/animation/Animator.h"
#include "stage/rendering/Camera.h"

namespace Gameplay {

// A hand that shows how to swipe. It moves over the screen as the player's finger should, even while the camera moves,
// and draws a line on the court. The swipe goes over this object, in the direction that the object faces. After a call
// of ShowFlick, it shows how to strike a ball instead.
class SwipeController final : public Platform::Behaviour {
public:
    void SetAnimationSpeed(float speed) {
        for (const auto& animator : animators) animator->speed = speed;
    }
    void SetColorToStrongShot() {
        swipeLineNormal->SetActive(false);
        swipeLineStrong->SetActive(true);
    }
    // Shows how to strike a ball at this point so that it flies to the middle of the opponent's half.
    void ShowFlick(Platform::Vector3 strokePoint) { striker = {strokePoint.x, 0.0f, strokePoint.z}; }
    // Returns the angle of such a swipe on the screen, in degrees to the right of straight up.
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
    std::optional<Platform::Vector3> striker;  // position on the ground, once ShowFlick was called
};

}  // namespace Gameplay
