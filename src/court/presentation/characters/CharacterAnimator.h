/*
 * Subscribes to the animator's clip events and state exits when created, and ignores both until
 * SetVisual has supplied a visual.
 */
#pragma once

#include "court/presentation/characters/CharacterVisual.h"

namespace Gameplay {

// Passes events from the animator on the same object to the CharacterVisual.
class CharacterAnimator final : public Platform::Behaviour {
public:
    void SetVisual(CharacterVisual& value) { visual = &value; }

    void OnCreated() override {
        auto& animator = *Object().Get<Platform::Animator>();
        clipEvents = animator.onClipEvent.Add([this](const std::string& event) {
            if (event == "Footstep" && visual) visual->Footstep();
        });
        // The flag does not clear itself, so it is lowered when the state ends and GetFlyBy
        // returns false again.
        exits = animator.onStateExit.Add([this](int32_t state) {
            if (state == AnimatorHash::Player::FlyBy && visual) visual->SetFlyBy(false);
        });
    }

private:
    Platform::Ref<CharacterVisual> visual;
    Platform::Subscription clipEvents, exits;
};

}  // namespace Gameplay
