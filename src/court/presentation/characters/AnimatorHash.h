/*
 * Turns the names of animator parameters into compile-time ids, so that a call such as SetBool or
 * SetFloat passes a number instead of a string. CharacterVisual writes many of the Player ids
 * through its setters and reads some of them back, and CharacterAnimator compares one with the id
 * of a state. The compiler checks the constant's name but not the text in quotes, which has to
 * match the animator's definition. Whether an id stands for a flag, a number or a trigger shows
 * only in the call that uses it.
 */
#pragma once

#include "stage/animation/AnimatorId.h"

// The ids of the parameters and layers of the characters' animators. The animators are defined in files such as
// assets/animations/Player.json.
namespace Gameplay::AnimatorHash {

namespace Player {
using Platform::AnimatorId;
inline constexpr int32_t Moving = AnimatorId("Moving");
inline constexpr int32_t SideStepping = AnimatorId("SideStepping");
inline constexpr int32_t Running = AnimatorId("Running");
inline constexpr int32_t Prepare = AnimatorId("Prepare");
inline constexpr int32_t Swing = AnimatorId("Swing");
inline constexpr int32_t Optimal = AnimatorId("Optimal");
inline constexpr int32_t Far = AnimatorId("Far");
inline constexpr int32_t SuperFar = AnimatorId("SuperFar");
// CharacterVisual sets the four strengths independently, and setting one does not clear the
// others. ResetStrokeTypeTriggers clears them together.
inline constexpr int32_t Weak = AnimatorId("Weak");
inline constexpr int32_t Medium = AnimatorId("Medium");
inline constexpr int32_t Strong = AnimatorId("Strong");
inline constexpr int32_t SuperStrong = AnimatorId("SuperStrong");
inline constexpr int32_t Body = AnimatorId("Body");
inline constexpr int32_t Serve = AnimatorId("Serve");
inline constexpr int32_t ServerWalk = AnimatorId("ServerWalk");
inline constexpr int32_t StartServe = AnimatorId("StartServe");
inline constexpr int32_t ServeBounce = AnimatorId("ServeBounce");
inline constexpr int32_t RunDistance = AnimatorId("RunDistance");
inline constexpr int32_t GaveUp = AnimatorId("GaveUp");
inline constexpr int32_t GiveUpStart = AnimatorId("GiveUpStart");
inline constexpr int32_t GiveUpTime = AnimatorId("GiveUpTime");
inline constexpr int32_t Bummer = AnimatorId("Bummer");
// Serves as a flag and as the id of a state, because CharacterAnimator compares it with the state
// that ends. The flag and the state must therefore keep the same name.
inline constexpr int32_t FlyBy = AnimatorId("FlyBy");
inline constexpr int32_t Reset = AnimatorId("Reset");
inline constexpr int32_t RunSpeed = AnimatorId("RunSpeed");
inline constexpr int32_t SideWalkSpeed = AnimatorId("SideWalkSpeed");
inline constexpr int32_t Stamina = AnimatorId("Stamina");
inline constexpr int32_t ReceiverWalk = AnimatorId("ReceiverWalk");
inline constexpr int32_t InGame = AnimatorId("InGame");
inline constexpr int32_t SpeedDump = AnimatorId("SpeedDump");
inline constexpr int32_t LeftHanded = AnimatorId("LeftHanded");
// Holds 1 for right-handed and -1 for left-handed players, while LeftHanded holds 0 and 1.
inline constexpr int32_t LeftHandedFloat = AnimatorId("LeftHandedFloat");
// A flag rather than a trigger: it stays true until ResetCelebrationTriggers or a full reset.
inline constexpr int32_t PointCelebration = AnimatorId("PointCelebration");
inline constexpr int32_t NonDominantHandIK = AnimatorId("NonDominantHandIK");
inline constexpr int32_t CelebrationFinal = AnimatorId("CelebrationFinal");
inline constexpr int32_t Time = AnimatorId("Time");
inline constexpr int32_t DominantHandIK = AnimatorId("DominantHandIK");
inline constexpr int32_t LowBall = AnimatorId("LowBall");
inline constexpr int32_t Forward = AnimatorId("Forward");
inline constexpr int32_t Fast = AnimatorId("Fast");
inline constexpr int32_t IdleIndex = AnimatorId("IdleIndex");
inline constexpr int32_t Random = AnimatorId("Random");
inline constexpr int32_t Close = AnimatorId("Close");
inline constexpr int32_t LookDirection = AnimatorId("LookDirection");
inline constexpr int32_t ForehandGroundStroke = AnimatorId("ForehandGroundStroke");
inline constexpr int32_t BackhandGroundStroke = AnimatorId("BackhandGroundStroke");
inline constexpr int32_t ForehandVolley = AnimatorId("ForehandVolley");
inline constexpr int32_t BackhandVolley = AnimatorId("BackhandVolley");
inline constexpr int32_t SmashForehand = AnimatorId("SmashForehand");
inline constexpr int32_t SmashBackhand = AnimatorId("SmashBackhand");
inline constexpr int32_t SmashStepBack = AnimatorId("SmashStepBack");
inline constexpr int32_t Forehand = AnimatorId("Forehand");
inline constexpr int32_t Backhand = AnimatorId("Backhand");
inline constexpr int32_t Volley = AnimatorId("Volley");
inline constexpr int32_t Smash = AnimatorId("Smash");
inline constexpr int32_t Ground = AnimatorId("Ground");
inline constexpr int32_t PointBummer = AnimatorId("PointBummer");
inline constexpr int32_t Neutral = AnimatorId("Neutral");

// Parameters that only the animator for matches has: how much of the swing is over, from 0 to 1, and how fast the feet
// move over the ground, in m/s.
inline constexpr int32_t SwingTime = AnimatorId("SwingTime");
// Not a share of the top speed, unlike RunSpeed: 5.5 m/s on a model scaled to 1.1 gives 5.
inline constexpr int32_t GroundSpeed = AnimatorId("GroundSpeed");

// Parameters that only characters in menus have.
namespace Store {
inline constexpr int32_t Taunt = AnimatorId("Taunt");
}  // namespace Store
}  // namespace Player

namespace Layers {
// These are indices, so they must follow the order of the layers in the animator. SetStamina
// raises the weight of AdditiveLayer as the player tires.
inline constexpr int Base = 0, OverrideLayer = 1, AdditiveLayer = 2;
}  // namespace Layers

// The values of the parameter "IdleIndex".
enum class IdleIndex : int32_t { Idle_Receiver = -1, Idle_InGame, Idle_CloseToNet, Idle_Service };

}  // namespace Gameplay::AnimatorHash
