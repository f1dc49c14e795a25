/*
 * Shows a message by writing it and then starting an animation. Both parts must be there, as
 * neither is tested.
 */
#pragma once

#include "platform/stage/animation/Animator.h"
#include "platform/stage/ui/text/Text.h"

namespace Gameplay {

// A word that comes and goes by its animator's trigger "ShowMessage".
class MessageVFX : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Animator> animator;
    Platform::Ref<Platform::Text> text;

    void ShowMessageAnimated(const std::string& message) {
        text->SetText(message);
        animator->SetTrigger(Platform::AnimatorId("ShowMessage"));
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("animator", self.animator);
        visit("text", self.text);
    }
};

// These add nothing to the base. They are types of their own so that each can be registered and
// found by its name.
class RefereeMessageVFX final : public MessageVFX {};
class StrokeTypeIndicatorVFX final : public MessageVFX {};

}  // namespace Gameplay
