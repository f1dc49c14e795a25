#pragma once

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"
#include "stage/animation/Animator.h"

namespace Gameplay {

// The mark of a tap that nobody has made: lessons show with it where to tap. Nothing is seen before the first one.
class FakeMovementInputVisualController final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Animator> animator;

    void SetTarget(Platform::Vector3 position) { Object().transform.SetPosition(position); }
    // From the start of its animation.
    void Show() {
        animator->Object().SetActive(true);
        animator->Rebind();
    }

    FIELDS(animator)
};

}  // namespace Gameplay
