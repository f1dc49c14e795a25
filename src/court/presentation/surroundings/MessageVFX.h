#pragma once

#include "platform/data/Fields.h"
#include "stage/animation/Animator.h"
#include "stage/ui/text/Text.h"

namespace Gameplay {

// A message that appears for a moment when the animator's trigger "ShowMessage" is set.
class MessageVFX : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Animator> animator;
    Platform::Ref<Platform::Text> text;

    void ShowMessageAnimated(const std::string& message) {
        text->SetText(message);
        animator->SetTrigger(Platform::AnimatorId("ShowMessage"));
    }

    FIELDS(animator, text)
};

class RefereeMessageVFX final : public MessageVFX {};
class StrokeTypeIndicatorVFX final : public MessageVFX {};

}  // namespace Gameplay
