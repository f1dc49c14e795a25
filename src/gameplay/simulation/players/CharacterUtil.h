#pragma once

#include "ecs/components/Team.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "platform/math/Vector3.h"

// A character's body: how far he reaches, on which side he meets a ball, how fast he runs.
namespace Gameplay::CharacterUtil {

using Metagame::GameplayAttributes;
using Platform::Vector3;

// The classes of distance between the reach centre and the ball end at these multiples of the reach.
inline constexpr float BodyUpperLimitRatio = 0.3635f;
inline constexpr float CloseUpperLimitRatio = 0.727f;
inline constexpr float OptimalUpperLimitRatio = 1.136f;
inline constexpr float FarUpperLimitRatio = 1.273f;
inline constexpr float MaxReachRatio = 1.6f;
inline constexpr float SmashDotThreshold = 0.5f;       // the ball stands more than 30° above the reach centre
inline constexpr float SmashStepBackRatio = 1.4f;      // height above the reach centre by the reach
inline constexpr float ReferenceRunningSpeed = 4.75f;  // at which animations play as they were made, in m/s

float CharacterReachCenterHeight(const GameplayAttributes& attributes);
Vector3 CharacterReachCenter(const GameplayAttributes& attributes, Vector3 characterPosition);
float MaxReach(float reach);

// From the reach centre to the ball; level when the ball is below, since players bend for it.
Vector3 GetReachVector(Vector3 strokePoint, Vector3 reachCenter);
bool IsSmash(Vector3 strokePoint, Vector3 reachCenter);
bool HasStepBackSmashHeight(float ballHeight, float reach, float reachCenterHeight);
bool IsLowBall(Vector3 strokePoint, float reachCenterHeight);

// Exactly one of these holds.
bool IsBodyStroke(Vector3 strokePoint, Vector3 reachCenter, float reach);
bool IsStrokeCloseDistance(Vector3 strokePoint, Vector3 reachCenter, float reach);
bool IsStrokeOptimalDistance(Vector3 strokePoint, Vector3 reachCenter, float reach);
bool IsStrokeFarDistance(Vector3 strokePoint, Vector3 reachCenter, float reach);
bool IsStrokeSuperFarDistance(Vector3 strokePoint, Vector3 reachCenter, float reach);

bool IsUsingForehand(bool leftHanded, Vector3 characterPosition, Vector3 ballPosition, Vector3 ballIncomingDirection);
bool IsSmashForehand(bool leftHanded, Vector3 characterPosition, Vector3 ballIncomingDirection);

// How much faster than made the animations of a running character play.
float GetCharacterSpeedMultiplier(float currentMovementSpeed);
// Characters run faster towards the net than away from it; sideways they keep their speed.
float GetCharacterSpeedByMovementDirection(const GameplayAttributes& attributes, Vector3 playerLookDirection,
                                           float playerSpeed, HalfCourtSide playerCourtSide);

}  // namespace Gameplay::CharacterUtil
