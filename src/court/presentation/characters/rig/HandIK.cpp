#include <algorithm>

#include "court/presentation/characters/rig/CharacterDominantHandIK.h"
#include "court/presentation/characters/rig/CharacterNonDominantHandIK.h"

namespace Gameplay {

using Platform::ArmIK;
using Platform::SceneObject;
using Platform::Vector3;

namespace {

void Bind(ArmIK& arm, const std::array<SceneObject*, 6>& chain, SceneObject& hand, SceneObject& root,
          SceneObject& target) {
    arm.chain = {chain[0], chain[1], chain[2], chain[3], &hand};
    arm.root = &root;
    arm.target = &target;
    arm.bendGoal = chain[5];
    arm.shoulderMode = ArmIK::ShoulderMode::FromTo;
    arm.positionWeight = arm.rotationWeight = 0.0f;
}

}  // namespace

void CharacterNonDominantHandIK::Setup(const CharacterCustomizationController& rig) {
    const auto chain = rig.GetArmChain(false);
    Bind(*armIK, chain, *chain[4], Object(), rig.GetNonDominantHandDoubleHandedIKTarget());
    armIK->isLeft = !rig.leftHanded;
    armIK->shoulderRotationWeight = armIK->bendGoalWeight = 0.0f;
}

void CharacterNonDominantHandIK::SetIKWeight(float weight) { armIK->positionWeight = armIK->rotationWeight = weight; }

void CharacterNonDominantHandIK::DestroySelf() {
    if (armIK) SceneObject::Destroy(*armIK);
    SceneObject::Destroy(*this);
}

void CharacterDominantHandIK::Setup(const CharacterCustomizationController& rig) {
    animator = rig.animator;
    // The racket must reach the ball, so the IK chain ends at the racket strings instead of the hand.
    Bind(*armIK, rig.GetArmChain(true), rig.GetRacketStrokeTarget(), Object(), rig.GetStrokeIKTarget());
    armIK->isLeft = rig.leftHanded;
    armIK->shoulderRotationWeight = 0.25f;
    armIK->bendGoalWeight = 0.5f;
}

void CharacterDominantHandIK::SetTargetPosition(Vector3 strokePoint) {
    constexpr float Furthest = 0.9f;  // in metres; if the shift were larger, the arm would look broken
    const Platform::AnimationClip* clip = animator->CurrentClip();
    if (!clip) return;
    const auto contact = std::ranges::find(clip->events, "StrokeContactPoint", &Platform::ClipEvent::name);
    if (contact == clip->events.end()) return;
    const Vector3 strings = animator->PlaceAt(*armIK->chain.hand, *clip, contact->time);
    const Vector3 apart = strokePoint - animator->Object().transform.ToWorld(strings);
    correction = apart.Normalized() * std::min(apart.Magnitude(), Furthest);
}

void CharacterDominantHandIK::OnLateFrame() {
    if (!armIK || !armIK->chain.hand) return;
    armIK->target->transform.SetPosition(armIK->chain.hand->transform.Position() + correction);
}

void CharacterDominantHandIK::DestroySelf() {
    if (armIK) SceneObject::Destroy(*armIK);
    SceneObject::Destroy(*this);
}

}  // namespace Gameplay
