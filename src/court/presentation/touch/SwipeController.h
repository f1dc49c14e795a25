#pragma once

#include "platform/scene/SceneObject.h"
#include "stage/animation/Animator.h"
#include "stage/rendering/Camera.h"

namespace Gameplay {

// A hand on the court that shows how to swipe.
class SwipeController final : public Platform::Behaviour {
public:
    // Where a flick begins that lands in the court, and how long it is, as shares of the screen's height from below.
    static constexpr float FlickBegin = 0.15f, FlickLength = 0.23f;

    void SetAnimationSpeed(float speed) {
        for (const auto& animator : animators) animator->speed = speed;
    }
    void SetColorToStrongShot() { ShowStrong(true); }
    // From now on the hand moves on the screen as the player's finger shall, whatever the camera does, and sends a
    // ball that is struck at the point to the middle of the other half.
    void ShowFlick(Platform::Camera& camera, Platform::Vector3 strokePoint);

    void OnCreated() override { ShowStrong(false); }
    void OnLateFrame() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("animator", self.animators);
        visit("path", self.path);
        visit("swipeLineNormal", self.swipeLineNormal);
        visit("swipeLineStrong", self.swipeLineStrong);
    }

private:
    void ShowStrong(bool strong) {
        swipeLineNormal->SetActive(!strong);
        swipeLineStrong->SetActive(strong);
    }

    std::vector<Platform::Ref<Platform::Animator>> animators;
    Platform::Ref<Platform::SceneObject> path, swipeLineNormal, swipeLineStrong;
    Platform::Ref<Platform::Camera> view;
    Platform::Vector3 striker, direction;  // over the court
};

}  // namespace Gameplay
