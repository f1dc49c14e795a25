#pragma once

#include "court/presentation/characters/rig/CharacterCustomizationController.h"
#include "stage/animation/ArmIK.h"

namespace Gameplay {

// Leads the strings through the ball. The clips swing at a ball in the middle of the player's reach; the arm
// moves the whole swing by as much as the real one is elsewhere, the more, the nearer the contact is.
class CharacterDominantHandIK final : public Platform::Behaviour {
public:
    void SetArmIK(Platform::ArmIK& value) { armIK = &value; }
    void SetAnimator(Platform::Animator& value) { animator = &value; }
    void Setup(const CharacterCustomizationController& rig);

    void SetIKWeight(float weight) { armIK->positionWeight = weight; }
    // Where the playing stroke has to meet the ball.
    void SetTargetPosition(Platform::Vector3 strokePoint);
    void DestroySelf();

    void OnLateFrame() override;
    int Order() const override { return 400; }  // before the arm is solved

private:
    Platform::Ref<Platform::ArmIK> armIK;
    Platform::Ref<Platform::Animator> animator;
    Platform::Vector3 correction;
};

}  // namespace Gameplay
