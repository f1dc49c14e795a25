#pragma once

#include "court/presentation/characters/rig/CharacterCustomizationController.h"
#include "stage/animation/ArmIK.h"

namespace Gameplay {

// Keeps the player's free hand on the racket. The current animation clip sets how closely the hand follows the racket.
class CharacterNonDominantHandIK final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::ArmIK> armIK;

    void Setup(const CharacterCustomizationController& rig);
    void SetIKWeight(float weight);
    void DestroySelf();
};

}  // namespace Gameplay
