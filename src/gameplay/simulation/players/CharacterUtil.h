#pragma once

#include "ecs/components/Team.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "platform/math/Vector3.h"

// Calculates a character's reach, kind of stroke and running speed.
namespace Gameplay::CharacterUtil {

using Metagame::GameplayAttributes;
using Platform::Vector3;

// The upper limits of a stroke's distance classes, as multiples of the character's reach. The class depends on the
// distance from the centre of the reach to the ball.
inline constexpr float BodyUpperLimitRatio = 0.3635f;
inline constexpr float CloseUpperLimitRatio = 0.727f;
inline constexpr float OptimalUpperLimitRatio = 1.136f;
inline constexpr float FarUpperLimitRatio = 1.273f;
inline constexpr float MaxReachRatio = 1.6f;

// A stroke is a smash if the ball is more than 30 degrees above the centre of the character's reach. This constant is
// the sine of that angle.
inline constexpr float SmashDotThreshold = 0.5f;
// Characters step back for a smash if the ball is this high above the centre of their reach (as a multiple of reach).
inline constexpr float SmashStepBackRatio = 1.4f;
// At this running speed in m/s, the running animations are played at their original speed.
inline constexpr float ReferenceRunningSpeed = 4.75f;

float CharacterReachCenterHeight(const GameplayAttributes& attributes);
Vector3 CharacterReachCenter(const GameplayAttributes& attributes, Vector3 characterPosition);
float MaxReach(float reach);

// Returns the vector from the centre of the character's reach to the ball. If the ball is lower than the centre, the
// vector is horizontal, because players bend down for low balls.
Vector3 GetReachVector(Vector3 strokePoint, Vector3 reachCenter);
bool IsSmash(Vector3 strokePoint, Vector3 reachCenter);
bool HasStepBackSmashHeight(float ballHeight, float reach, float reachCenterHeight);
bool IsLowBall(Vector3 strokePoint, float reachCenterHeight);

// The next five functions test the distance class of a stroke. Every stroke belongs to exactly one class.
bool IsBodyStroke(Vector3 strokePoint, Vector3 reachCenter, float reach);
bool IsStrokeCloseDistance(Vector3 strokePoint, Vector3 reachCenter, float reach);
bool IsStrokeOptimalDistance(Vector3 strokePoint, Vector3 reachCenter, float reach);
bool IsStrokeFarDistance(Vector3 strokePoint, Vector3 reachCenter, float reach);
bool IsStrokeSuperFarDistance(Vector3 strokePoint, Vector3 reachCenter, float reach);

bool IsUsingForehand(bool leftHanded, Vector3 characterPosition, Vector3 ballPosition, Vector3 ballIncomingDirection);
bool IsSmashForehand(bool leftHanded, Vector3 characterPosition, Vector3 ballIncomingDirection);

// Returns how fast a character's animations must be played at this running speed. 1 is their original speed.
float GetCharacterSpeedMultiplier(float currentMovementSpeed);
// Returns the character's speed in this direction. Characters run faster towards the net than away from it, but equally
// fast to both sides.
float GetCharacterSpeedByMovementDirection(const GameplayAttributes& attributes, Vector3 playerLookDirection,
                                           float playerSpeed, HalfCourtSide playerCourtSide);

}  // namespace Gameplay::CharacterUtil
