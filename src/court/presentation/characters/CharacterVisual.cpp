/*
 * Translates the state of a match into animator parameters and measures how fast the visible model
 * really moves. OnFrame stores the latest five velocities, SetRunSpeed and SetSideWalkSpeed turn
 * them into signed shares of a top speed, and MovementSpeed reads the result back from the
 * animator. SetLeftHanded fixes the sign that mirrors sideways values, and its parameters are
 * written again after a full reset. Apart from OnFrame, the methods that touch the animator need
 * SetAnimator to have run, while missing racket effects are tolerated.
 */
#include "court/presentation/characters/CharacterVisual.h"

#include <algorithm>
#include <numeric>

#include "court/presentation/characters/racket/RacketVfxCustomization.h"
#include "platform/loop/Engine.h"
#include "platform/random/SeededRandom.h"

namespace Gameplay {

using Platform::Vector3;
namespace Parameter = AnimatorHash::Player;

namespace {

// Returns the average of measure(velocity) over all velocities, as a fraction of `highest`.
template <class Measure>
float MeanShare(const std::array<Vector3, 5>& velocities, float highest, Measure measure) {
    // A player without a top speed counts as standing still, which also avoids dividing by zero.
    if (highest <= 0.0f) return 0.0f;
    const float sum = std::transform_reduce(velocities.begin(), velocities.end(), 0.0f, std::plus<>(), measure);
    // Speeds of 4, 4, 5, 6 and 6 m/s add up to 25 and average 5, which is 0.5 of a highest speed
    // of 10.
    return sum / static_cast<float>(velocities.size()) / highest;
}

float Length(Vector3 velocity) { return velocity.Magnitude(); }

}  // namespace

void CharacterVisual::OnFrame() {
    const float seconds = GetEngine().time.deltaTime;
    // Measure the movement of the character model instead of the player's object. The legs must match the model, which
    // starts and stops more gently.
    const Vector3 position = (animator ? animator->Object() : Object()).transform.Position();
    const Vector3 way = position - lastPosition;
    lastPosition = position;
    lastFramePositionDelta = way.Magnitude();
    // With no time passed there is no velocity to compute. The position is already stored, so the
    // next frame measures only its own movement.
    if (seconds <= 0.0f) return;
    // The counter runs round the array and overwrites the oldest entry: measurement 7, counted
    // from 0, lands in slot 2.
    lastVelocities[framesMeasured++ % lastVelocities.size()] = way / seconds;
    // Divide the speed by the model's size, because a larger model takes longer steps.
    if (animator) {
        animator->SetFloat(Parameter::GroundSpeed,
                           MeanShare(lastVelocities, animator->Object().transform.localScale.y, Length));
    }
}

float CharacterVisual::MovementSpeed() const {
    return animator->GetFloat(animator->GetBool(Parameter::SideStepping) ? Parameter::SideWalkSpeed
                                                                         : Parameter::RunSpeed);
}

Vector3 CharacterVisual::GetBallSlotOnHand() const {
    const Platform::Transform& slot = ballSlotOnHand->transform;
    // Shifts along the slot's own axis, so the offset turns with the hand.
    return slot.Position() - slot.Up() * ballSlotOffset;
}

Vector3 CharacterVisual::GetBounceLeaveContact() const {
    return bounceLeaveContact->transform.Position() - ballSlotOnHand->transform.Up() * ballSlotOffset;
}

std::string CharacterVisual::GetStrongHitName(bool isLocalPlayer) const {
    if (!racketEffects) return {};
    return isLocalPlayer ? racketEffects->PlayerStrongHitName() : racketEffects->OpponentStrongHitName();
}

Audio::StringSfxType CharacterVisual::GetStringSfxType() const {
    return racketEffects ? racketEffects->StringSfxType() : Audio::StringSfxType::Common;
}

void CharacterVisual::ToggleStringTrail(bool enabled) {
    if (racketEffects) racketEffects->ToggleStringTrail(enabled);
}

void CharacterVisual::RunGhostEffect(float timeToReachBall) {
    if (racketEffects) racketEffects->RunGhostEffect(timeToReachBall);
}

void CharacterVisual::ToggleSmokeRun(bool enabled) {
    for (const auto& smoke : smokeRun) {
        if (smoke) smoke->Object().SetActive(enabled);
    }
}

void CharacterVisual::SetRunSpeed(float maxCurrentMovementSpeed, bool isRunningBackwards) {
    const float share = MeanShare(lastVelocities, maxCurrentMovementSpeed, Length);
    animator->SetFloat(Parameter::RunSpeed, isRunningBackwards ? -share : share);
}

void CharacterVisual::SetSideWalkSpeed(float maxCurrentMovementSpeed) {
    // Measure the movement relative to the direction in which the player faces, because they might be facing the camera
    // instead of the net.
    const Vector3 right = Object().transform.Right();
    const float share =
        MeanShare(lastVelocities, maxCurrentMovementSpeed, [right](Vector3 velocity) { return Dot(velocity, right); });
    // Moving 3 m/s to the right with a top speed of 6 gives 0.5, or -0.5 for a left-handed player.
    animator->SetFloat(Parameter::SideWalkSpeed, share * handSign);
}

void CharacterVisual::SetStamina(float stamina) {
    constexpr float MostTired = 0.5f;
    animator->SetFloat(Parameter::Stamina, stamina);
    // A stamina of 0.8 gives a weight of 0.2, but 0.3 gives 0.5 instead of 0.7 because of the
    // limit.
    animator->SetLayerWeight(AnimatorHash::Layers::AdditiveLayer,
                             Platform::Mathf::Clamp(1.0f - stamina, 0.0f, MostTired));
}

void CharacterVisual::SetIdleIndex(bool closeToNet, bool isServiceReceiver, bool isService) {
    using AnimatorHash::IdleIndex;
    // The first match wins: a receiver near the net still gets the receiver's pose.
    const IdleIndex index = isServiceReceiver ? IdleIndex::Idle_Receiver
                            : isService       ? IdleIndex::Idle_Service
                            : closeToNet      ? IdleIndex::Idle_CloseToNet
                                              : IdleIndex::Idle_InGame;
    animator->SetFloat(Parameter::IdleIndex, static_cast<float>(index));
}

void CharacterVisual::SetRandomSeed(int32_t seed) {
    constexpr double Choices = 100.0;
    // A new generator for each call makes the number depend on the seed alone. A draw of 0.734
    // becomes 73.
    animator->SetInteger(Parameter::Random, static_cast<int>(Platform::SeededRandom(seed).NextDouble() * Choices));
}

void CharacterVisual::SetPersistent(int32_t parameter, float value) {
    persistentStates[parameter] = value;
    animator->SetFloat(parameter, value);
}

void CharacterVisual::SetLeftHanded(bool value) {
    handSign = value ? -1.0f : 1.0f;
    SetPersistent(Parameter::LeftHanded, value ? 1.0f : 0.0f);
    SetPersistent(Parameter::LeftHandedFloat, handSign);
}

void CharacterVisual::ResetAnimatorParameters(bool atOnce) {
    // The reset covers the left-handed parameters too, so they are written back after it.
    atOnce ? animator->Rebind() : animator->ResetParameters();
    for (const auto& [parameter, value] : persistentStates) animator->SetFloat(parameter, value);
}

void CharacterVisual::ResetStrokeParameters() {
    for (const int32_t flag : {Parameter::Prepare, Parameter::Swing, Parameter::Optimal, Parameter::Far,
                               Parameter::SuperFar, Parameter::Bummer}) {
        Set(flag, false);
    }
    SetAnimationSpeedMultiplier(1.0f);
    ResetStrokeTypeTriggers();
}

// These are flags despite the method's name, and they stay set until cleared.
// ResetStrokeParameters calls this too; calling it alone clears the type of stroke but keeps
// Prepare and Swing.
void CharacterVisual::ResetStrokeTypeTriggers() {
    for (const int32_t flag :
         {Parameter::Weak, Parameter::Medium, Parameter::Strong, Parameter::SuperStrong, Parameter::Body,
          Parameter::ForehandGroundStroke, Parameter::BackhandGroundStroke, Parameter::ForehandVolley,
          Parameter::BackhandVolley, Parameter::Serve, Parameter::SmashForehand, Parameter::SmashBackhand,
          Parameter::SmashStepBack, Parameter::LowBall}) {
        Set(flag, false);
    }
}

}  // namespace Gameplay
