/*
 * Gives a character in a menu his props and lets him taunt. The customization has to be set before
 * OnStart, which looks at it once and hangs up nothing without it; the animator has to be set
 * before the first taunt.
 */
#pragma once

#include "gameplay/presentation/characters/AnimatorHash.h"
#include "gameplay/presentation/characters/rig/CharacterCustomizationController.h"

namespace Gameplay {

// What only characters in menus have: something in their hands, and taunts.
class CharacterMenuVisualController final : public Platform::Behaviour {
public:
    void SetAnimator(Platform::Animator& value) { animator = &value; }
    void SetCharacterCustomization(CharacterCustomizationController& value) { customization = &value; }
    // The flag makes no difference, the trigger is set either way.
    void TriggerTaunt(bool) { animator->SetTrigger(AnimatorHash::Player::Store::Taunt); }

    void OnStart() override {
        if (!customization || !customization->useProp) return;
        Hold(customization->leftHandProp, customization->ballSlotOnHand);
        // The second prop goes to the hips when the customization asks for it, otherwise to where
        // the racket is held.
        Hold(customization->rightHandProp,
             customization->instantiateOnHipsBallJoint ? customization->BallSlotOnHips : customization->racketParent);
    }

private:
    // Upright, however the hand is held.
    static void Hold(const std::shared_ptr<const Platform::Model>& prop,
                     const Platform::Ref<Platform::SceneObject>& place) {
        // Without a prop or a place for it the hand stays empty. The rotation is set after the
        // prop has been hung up, so it overrides what the place gives.
        if (prop && place) prop->Instantiate(*place).transform.SetRotation({});
    }

    Platform::Ref<Platform::Animator> animator;
    Platform::Ref<CharacterCustomizationController> customization;
};

}  // namespace Gameplay
