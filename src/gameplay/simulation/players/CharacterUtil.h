#pragma once

#include "ecs/components/Team.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "platform/math/Vector3.h"

// Calculations for a character's reach, kind of stroke and running speed.
namespace Gameplay::CharacterUtil {

using Metagame::GameplayAttributes;
using Platform::Vector3;

// Upper limits of the distance classes of a stroke, as multiples of the character's reach. The distance is measured
// from the reach centre to the ball.
inline constexpr float BodyUpperLimitRatio = 0.3635f;
inline constexpr float CloseUpperLimitRatio = 0.727f;
inline constexpr float OptimalUpperLimitRatio = 1.136f;
inline constexpr float FarUpperLimitRatio = 1.273f;
inline constexpr float MaxReachRatio = 1.6f;
inline constexpr float SmashDotThreshold = 0.5f;       // sine of 30°, the lowest elevation of a ball for a smash
inline constexpr float SmashStepBackRatio = 1.4f;      // the ball's height above the reach centre, in reaches
inline constexpr float ReferenceRunningSpeed = 4.75f;  // the speed in m/s for which the running animations were made

float CharacterReachCenterHeight(const GameplayAttributes& attributes);
Vector3 CharacterReachCenter(const GameplayAttributes& attributes, Vector3 characterPosition);
float MaxReach(float reach);

// Returns the vector from the reach centre to the ball. It's horizontal if the ball is lower, because players bend down
// for low balls.
Vector3 GetReachVector(Vector3 strokePoint, Vector3 reachCenter);
bool IsSmash(Vector3 strokePoint, Vector3 reachCenter);
bool HasStepBackSmashHeight(float ballHeight, float reach, float reachCenterHeight);
bool IsLowBall(Vector3 strokePoint, float reachCenterHeight);

// Each stroke belongs to exactly one of these distance classes.
bool IsBodyStroke(Vector3 strokePoint, Vector3 reachCenter, float reach);
bool IsStrokeCloseDistance(Vector3 strokePoint, Vector3 reachCenter, float reach);
bool IsStrokeOptimalDistance(Vector3 strokePoint, Vector3 reachCenter, float reach);
bool IsStrokeFarDistance(Vector3 strokePoint, Vector3 reachCenter, float reach);
bool IsStrokeSuperFarDistance(Vector3 strokePoint, Vector3 reachCenter, float reach);

bool IsUsingForehand(bool leftHanded, Vector3 characterPosition, Vector3 ballPosition, Vector3 ballIncomingDirection);
bool IsSmashForehand(bool leftHanded, Vector3 characterPosition, Vector3 ballIncomingDirection);

// Returns the playback speed of a character's animations at this running speed. 1 is the original speed.
float GetCharacterSpeedMultiplier(float currentMovementSpeed);
// Characters run faster towards the net than away from it. Their sideways speed stays the same.
float GetCharacterSpeedByMovementDirection(const GameplayAttributes& attributes, Vector3 playerLookDirection,
                                           float playerSpeed, HalfCourtSide playerCourtSide);

}  // namespace Gameplay::CharacterUtil
