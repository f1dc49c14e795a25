/*
 * Holds what the hint is made of: animators that share one speed, and two lines of which one is
 * seen. It begins with the normal line, and the change to the strong one has no public way back.
 */
#pragma once

#include "platform/scene/SceneObject.h"
#include "platform/stage/animation/Animator.h"

namespace Gameplay {

// The hint that shows how to swipe for a serve.
class SwipeController final : public Platform::Behaviour {
public:
    void SetAnimationSpeed(float speed) {
        for (const auto& animator : animators) animator->speed = speed;
    }
    void SetColorToStrongShot() { ShowStrong(true); }

    void OnCreated() override { ShowStrong(false); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        // The name in the data is singular although it stands for the whole list.
        visit("animator", self.animators);
        visit("swipeLineNormal", self.swipeLineNormal);
        visit("swipeLineStrong", self.swipeLineStrong);
    }

private:
    // Both lines are set together, so they are never left both on or both off by this class.
    void ShowStrong(bool strong) {
        swipeLineNormal->SetActive(!strong);
        swipeLineStrong->SetActive(strong);
    }

    std::vector<Platform::Ref<Platform::Animator>> animators;
    Platform::Ref<Platform::SceneObject> swipeLineNormal, swipeLineStrong;
};

}  // namespace Gameplay
