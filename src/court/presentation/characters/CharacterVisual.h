#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <utility>

#include "court/presentation/characters/AnimatorHash.h"
#include "ecs/components/SoundRequests.h"
#include "platform/loop/Event.h"
#include "platform/scene/SceneObject.h"
#include "stage/animation/Animator.h"
#include "stage/particles/ParticleSystem.h"

namespace Gameplay {

class AnimationMetadata;
class RacketVfxCustomization;

// A player's character on the court. The match's systems use it to set the animator's parameters, and to find the
// positions of the hands, head and feet.
class CharacterVisual final : public Platform::Behaviour {
    using SceneObject = Platform::SceneObject;
    using Vector3 = Platform::Vector3;

public:
    struct Walk {
        Vector3 from, target;
        float speed;
    };
    // The character's walk back to its position before a serve is repeated. Empty at all other times. Only the visible
    // character walks; the simulated player moves when the serve starts.
    std::optional<Walk> walkBack;

    // Raised when a foot touches the ground. Passes the player's object and id.
    Platform::Event<SceneObject&, int32_t> StepEvent;

    // The following setters are called once, by the code that builds the character.
    void SetAnimator(Platform::Animator& value) { animator = &value; }
    void SetAnimationMetadata(const Gameplay::AnimationMetadata& value) { metadata = &value; }
    void SetBallSlotOnHand(SceneObject& value) { ballSlotOnHand = &value; }
    void SetBounceLeaveContact(SceneObject& value) { bounceLeaveContact = &value; }
    void SetHeadSpine(SceneObject& value) { headSpine = &value; }
    void SetFootSpine(SceneObject& value) { footSpine = &value; }
    void SetHeadJoint(SceneObject& value) { headJoint = &value; }
    void SetToes(const std::pair<SceneObject*, SceneObject*>& rightAndLeft) { toes = rightAndLeft; }
    void SetBallSlotOffset(float value) { ballSlotOffset = value; }
    void SetStringTrail(const Platform::Ref<RacketVfxCustomization>& value) { racketEffects = value; }
    void SetPlayerId(int32_t value) { playerId = value; }
    void SetLeftHanded(bool value);

    Platform::Animator& Animator() const { return *animator; }
    const Gameplay::AnimationMetadata& AnimationMetadata() const { return *metadata; }
    SceneObject& HeadSpine() const { return *headSpine; }
    SceneObject& FootSpine() const { return *footSpine; }
    SceneObject& HeadJoint() const { return *headJoint; }
    // Returns the right toe, then the left one.
    std::pair<SceneObject*, SceneObject*> Toes() const { return {toes.first.Get(), toes.second.Get()}; }

    // The next two functions return the position of the ball's centre: while the player holds the ball, and when the
    // ball leaves the hand to bounce before a serve.
    Vector3 GetBallSlotOnHand() const;
    Vector3 GetBounceLeaveContact() const;

    // Returns how far the character model moved in the latest frame, in metres.
    float LastFramePositionDelta() const { return lastFramePositionDelta; }
    // Returns the player's speed as a fraction of their top speed. Negative when the player runs backwards, or
    // sidesteps towards the side of the free hand.
    float MovementSpeed() const;

    // Returns the name of the particle effect that the player's racket string adds to hard strokes, or an empty string
    // if there is none.
    std::string GetStrongHitName(bool isLocalPlayer) const;
    Audio::StringSfxType GetStringSfxType() const;
    void ToggleStringTrail(bool enabled);
    void RunGhostEffect(float timeToReachBall);
    void ToggleSmokeRun(bool enabled);

    void Footstep() { StepEvent(Object(), playerId); }

    void SetMoving(bool value) { Set(AnimatorHash::Player::Moving, value); }
    void SetSideStepping(bool value) { Set(AnimatorHash::Player::SideStepping, value); }
    void SetRunning(bool value) { Set(AnimatorHash::Player::Running, value); }
    void SetPrepare(bool value) { Set(AnimatorHash::Player::Prepare, value); }
    void SetSwing(bool value) { Set(AnimatorHash::Player::Swing, value); }
    void SetOptimal(bool value) { Set(AnimatorHash::Player::Optimal, value); }
    void SetFar(bool value) { Set(AnimatorHash::Player::Far, value); }
    void SetSuperFar(bool value) { Set(AnimatorHash::Player::SuperFar, value); }
    void SetClose(bool value) { Set(AnimatorHash::Player::Close, value); }
    void SetWeak(bool value) { Set(AnimatorHash::Player::Weak, value); }
    void SetMedium(bool value) { Set(AnimatorHash::Player::Medium, value); }
    void SetStrong(bool value) { Set(AnimatorHash::Player::Strong, value); }
    void SetSuperStrong(bool value) { Set(AnimatorHash::Player::SuperStrong, value); }
    void SetBody(bool value) { Set(AnimatorHash::Player::Body, value); }
    void SetLow(bool value) { Set(AnimatorHash::Player::LowBall, value); }
    void SetForward(bool value) { Set(AnimatorHash::Player::Forward, value); }
    void SetServe(bool value) { Set(AnimatorHash::Player::Serve, value); }
    void SetForehandGroundStroke(bool value) { Set(AnimatorHash::Player::ForehandGroundStroke, value); }
    void SetBackhandGroundStroke(bool value) { Set(AnimatorHash::Player::BackhandGroundStroke, value); }
    void SetForehandVolley(bool value) { Set(AnimatorHash::Player::ForehandVolley, value); }
    void SetBackhandVolley(bool value) { Set(AnimatorHash::Player::BackhandVolley, value); }
    void SetSmashForehand(bool value) { Set(AnimatorHash::Player::SmashForehand, value); }
    void SetSmashBackhand(bool value) { Set(AnimatorHash::Player::SmashBackhand, value); }
    void SetSmashStepBack(bool value) { Set(AnimatorHash::Player::SmashStepBack, value); }
    void SetForehand(bool value) { Set(AnimatorHash::Player::Forehand, value); }
    void SetBackhand(bool value) { Set(AnimatorHash::Player::Backhand, value); }
    void SetServerWalk(bool value) { Set(AnimatorHash::Player::ServerWalk, value); }
    void SetReceiverWalk(bool value) { Set(AnimatorHash::Player::ReceiverWalk, value); }
    void SetStartServe(bool value) { Set(AnimatorHash::Player::StartServe, value); }
    void SetServeBounce(bool value) { Set(AnimatorHash::Player::ServeBounce, value); }
    void SetInGame(bool isOutOfGame) { Set(AnimatorHash::Player::InGame, !isOutOfGame); }
    void SetGaveUp(bool value) { Set(AnimatorHash::Player::GaveUp, value); }
    void SetGaveUpStart(float value) { animator->SetFloat(AnimatorHash::Player::GiveUpStart, value); }
    void SetGiveUpTime(float value) { animator->SetFloat(AnimatorHash::Player::GiveUpTime, value); }
    void SetBummer(bool value) { Set(AnimatorHash::Player::Bummer, value); }
    void SetFlyBy(bool value) { Set(AnimatorHash::Player::FlyBy, value); }
    void TriggerPointCelebration() { Set(AnimatorHash::Player::PointCelebration, true); }
    void ResetCelebrationTriggers() { Set(AnimatorHash::Player::PointCelebration, false); }
    void SetCelebrationFinal(bool value) { Set(AnimatorHash::Player::CelebrationFinal, value); }

    bool GetPrepare() const { return animator->GetBool(AnimatorHash::Player::Prepare); }
    bool GetSwing() const { return animator->GetBool(AnimatorHash::Player::Swing); }
    bool GetFar() const { return animator->GetBool(AnimatorHash::Player::Far); }
    bool GetSuperFar() const { return animator->GetBool(AnimatorHash::Player::SuperFar); }
    bool GetGaveUp() const { return animator->GetBool(AnimatorHash::Player::GaveUp); }
    bool GetBummer() const { return animator->GetBool(AnimatorHash::Player::Bummer); }
    bool GetFlyBy() const { return animator->GetBool(AnimatorHash::Player::FlyBy); }
    bool GetCelebration() const { return animator->GetBool(AnimatorHash::Player::PointCelebration); }
    bool GetLeftHanded() const { return animator->GetBool(AnimatorHash::Player::LeftHanded); }
    // The next two functions return how closely the hands follow their IK targets during the current clip, from 0 to 1.
    float GetDominantHandIKWeight() const { return animator->GetFloat(AnimatorHash::Player::DominantHandIK); }
    float GetNonDominantHandIKWeight() const { return animator->GetFloat(AnimatorHash::Player::NonDominantHandIK); }

    // Sets the progress of the preparation for a stroke, from 0 at its beginning to 1 at the stroke.
    void SetTime(float value) { animator->SetFloat(AnimatorHash::Player::Time, value); }
    // Sets the progress of the swing, from 0 to 1.
    void SetSwingTime(float value) { animator->SetFloat(AnimatorHash::Player::SwingTime, value); }
    void SetRunDistance(float value) { animator->SetFloat(AnimatorHash::Player::RunDistance, value); }
    void SetAnimationSpeedMultiplier(float value) { animator->SetFloat(AnimatorHash::Player::SpeedDump, value); }
    void SetRunSpeed(float maxCurrentMovementSpeed, bool isRunningBackwards);
    void SetSideWalkSpeed(float maxCurrentMovementSpeed);
    void SetLookDirection(float value) { animator->SetFloat(AnimatorHash::Player::LookDirection, handSign * value); }
    // `stamina` goes from 1 (fresh) to 0 (exhausted).
    void SetStamina(float stamina);
    void SetIdleIndex(bool closeToNet, bool isServiceReceiver, bool isService);
    // Sets the seed that chooses between several animations for the same action. The same seed leads to the same
    // animation on every client.
    void SetRandomSeed(int32_t seed);

    void TriggerReset() { animator->SetTrigger(AnimatorHash::Player::Reset); }
    // Resets all animator parameters except those that mark a player as left-handed. If atOnce is set, the pose changes
    // immediately. Otherwise, the animator blends to the new pose.
    void ResetAnimatorParameters(bool atOnce = true);
    void ResetStrokeParameters();
    void ResetStrokeTypeTriggers();

    void OnFrame() override;
    // Runs before anything moves the player in this frame, because OnFrame measures the movement of the previous frame.
    int Order() const override { return -1; }

private:
    void Set(int32_t parameter, bool value) { animator->SetBool(parameter, value); }
    void SetPersistent(int32_t parameter, float value);

    Platform::Ref<Platform::Animator> animator;
    const Gameplay::AnimationMetadata* metadata = nullptr;
    Platform::Ref<SceneObject> ballSlotOnHand, bounceLeaveContact, headSpine, footSpine, headJoint;
    std::pair<Platform::Ref<SceneObject>, Platform::Ref<SceneObject>> toes;
    float ballSlotOffset = 0.07f;
    std::array<Platform::Ref<Platform::ParticleSystem>, 2> smokeRun;
    Platform::Ref<RacketVfxCustomization> racketEffects;
    int32_t playerId = 0;

    Vector3 lastPosition;
    float lastFramePositionDelta = 0.0f;
    std::array<Vector3, 5> lastVelocities{};  // in the latest frames, in m/s
    size_t framesMeasured = 0;
    std::map<int32_t, float> persistentStates;  // parameters that survive a reset
    float handSign = 1.0f;                      // -1 for left-handed players
};

}  // namespace Gameplay
