#pragma once

#include "platform/data/Fields.h"
#include "stage/animation/Animator.h"
#include "stage/ui/text/Text.h"

namespace Gameplay {

// Shows which animation clips a character plays. Each layer has a line such as "1 * (0.7 * RunForward + 0.3 *
// WalkForward)".
class AnimationTrackerView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> label;

    void SetAnimator(Platform::Animator& value) { animator = &value; }
    void OnFrame() override;

    FIELDS(label)

private:
    Platform::Ref<Platform::Animator> animator;
};

}  // namespace Gameplay
