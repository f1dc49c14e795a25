#pragma once

#include "court/presentation/characters/rig/CharacterCustomizationController.h"
#include "stage/animation/ArmIK.h"

namespace Gameplay {

// Makes the racket's strings meet the ball. The clips show swings at a ball in the middle of the player's reach, so
// this shifts the swing by the distance to the real ball. The shift grows as the contact comes closer.
class CharacterDominantHandIK final : public Platform::Behaviour {
public:
    void SetArmIK(Platform::ArmIK& value) { armIK = &value; }
    void SetAnimator(Platform::Animator& value) { animator = &value; }
    void Setup(const CharacterCustomizationController& rig);

    void SetIKWeight(float weight) { armIK->positionWeight = weight; }
    // Sets the point where the current stroke must meet the ball, in the world.
    void SetTargetPosition(Platform::Vector3 strokePoint);
    void DestroySelf();

    void OnLateFrame() override;
    int Order() const override { return 400; }  // before ArmIK solves the arm

private:
    Platform::Ref<Platform::ArmIK> armIK;
    Platform::Ref<Platform::Animator> animator;
    Platform::Vector3 correction;
};

}  // namespace Gameplay
