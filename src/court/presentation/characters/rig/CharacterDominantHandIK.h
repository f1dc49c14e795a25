#pragma once

#include "court/presentation/characters/rig/CharacterCustomizationController.h"
#include "stage/animation/ArmIK.h"

namespace Gameplay {

// Makes the racket meet the ball. The animation clips show swings at a ball in the middle of the player's reach, so
// this behaviour shifts the swing by the distance to the actual ball. The shift grows as the moment of contact comes
// closer.
class CharacterDominantHandIK final : public Platform::Behaviour {
public:
    void SetArmIK(Platform::ArmIK& value) { armIK = &value; }
    void SetAnimator(Platform::Animator& value) { animator = &value; }
    void Setup(const CharacterCustomizationController& rig);

    void SetIKWeight(float weight) { armIK->positionWeight = weight; }
    // Sets the point in world space where the current stroke must meet the ball.
    void SetTargetPosition(Platform::Vector3 strokePoint);
    void DestroySelf();

    void OnLateFrame() override;
    int Order() const override { return 400; }  // runs before ArmIK solves the arm

private:
    Platform::Ref<Platform::ArmIK> armIK;
    Platform::Ref<Platform::Animator> animator;
    Platform::Vector3 correction;
};

}  // namespace Gameplay
