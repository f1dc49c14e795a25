#pragma once

#include <optional>

#include "platform/scene/SceneObject.h"
#include "stage/animation/Animator.h"
#include "stage/rendering/Camera.h"

namespace Gameplay {

// A hand that shows how to swipe. It moves on the screen as the player's finger shall, whatever the camera does, and
// draws its line on the court: over where its object lies and as that is turned, unless it shows how to strike a ball.
class SwipeController final : public Platform::Behaviour {
public:
    void SetAnimationSpeed(float speed) {
        for (const auto& animator : animators) animator->speed = speed;
    }
    void SetColorToStrongShot() {
        swipeLineNormal->SetActive(false);
        swipeLineStrong->SetActive(true);
    }
    // From now on it shows how to send a ball that is struck at the point to the middle of the other half.
    void ShowFlick(Platform::Vector3 strokePoint) { striker = {strokePoint.x, 0.0f, strokePoint.z}; }
    // How much such a flick leans on the screen, in degrees to the right.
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
    // On the screen.
    struct Way {
        Platform::Vector2 from, to;
    };

    Way Flick(const Platform::Camera& view) const;
    Way SwipeOverHere(const Platform::Camera& view) const;
    void DrawLine(const Platform::Camera& view, const Way& way) const;
    void HoldHand(const Platform::Camera& view) const;

    std::vector<Platform::Ref<Platform::Animator>> animators;
    Platform::Ref<Platform::SceneObject> path, finger, hand, swipeLineNormal, swipeLineStrong;
    std::optional<Platform::Vector3> striker;  // on the ground
};

}  // namespace Gameplay
