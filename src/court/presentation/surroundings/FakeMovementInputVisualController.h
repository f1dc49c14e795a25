#pragma once

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"
#include "stage/animation/Animator.h"

namespace Gameplay {

// Shows new players where to tap on the court. Hidden until Show is called for the first time.
class FakeMovementInputVisualController final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Animator> animator;

    void SetTarget(Platform::Vector3 position) { Object().transform.SetPosition(position); }
    // Plays the animation from its beginning.
    void Show() {
        animator->Object().SetActive(true);
        animator->Rebind();
    }

    FIELDS(animator)
};

}  // namespace Gameplay
