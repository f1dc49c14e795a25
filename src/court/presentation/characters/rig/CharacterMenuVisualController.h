#pragma once

#include "court/presentation/characters/AnimatorHash.h"
#include "court/presentation/characters/rig/CharacterCustomizationController.h"
#include "stage/Stage.h"

namespace Gameplay {

// Controls the taunts of a character in a menu, and the objects that the character holds.
class CharacterMenuVisualController final : public Platform::Behaviour {
public:
    void SetAnimator(Platform::Animator& value) { animator = &value; }
    void SetCharacterCustomization(CharacterCustomizationController& value) { customization = &value; }
    void TriggerTaunt(bool) { animator->SetTrigger(AnimatorHash::Player::Store::Taunt); }

    void OnStart() override {
        const CharacterTraits* traits = customization ? &customization->traits : nullptr;
        if (!traits || !traits->useProp) return;
        Hold(traits->leftHandProp, *customization->ballSlotOnHand);
        Hold(traits->rightHandProp,
             *(traits->instantiateOnHipsBallJoint ? customization->BallSlotOnHips : customization->racketParent));
    }

private:
    // Adds a model to the character's hand. The model is upright, no matter how the hand is turned.
    static void Hold(const std::string& prop, Platform::SceneObject& place) {
        if (prop.empty()) return;
        const auto model = Platform::Stage::Of(place.GetEngine())->assets.LoadModel(prop);
        model->Instantiate(place).transform.SetRotation({});
    }

    Platform::Ref<Platform::Animator> animator;
    Platform::Ref<CharacterCustomizationController> customization;
};

}  // namespace Gameplay
