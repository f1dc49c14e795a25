#pragma once

#include "court/presentation/characters/rig/CharacterCustomizationController.h"
#include "stage/animation/ArmIK.h"

namespace Gameplay {

// Keeps the hand without the racket arm on the racket, as far as the current animation clip asks for it.
class CharacterNonDominantHandIK final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::ArmIK> armIK;

    void Setup(const CharacterCustomizationController& rig);
    void SetIKWeight(float weight);
    void DestroySelf();
};

}  // namespace Gameplay
