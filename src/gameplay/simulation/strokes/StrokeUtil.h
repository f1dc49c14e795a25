#pragma once

#include "ecs/components/StrokeType.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "platform/math/Vector3.h"

namespace Gameplay::StrokeUtil {

using Metagame::GameplayAttributes;
using Platform::Vector2;
using Platform::Vector3;

// Returns the type of a stroke from the positions of the player and the ball. The type has no strength until the shot's
// speed is known.
StrokeType GetStrokeContactStrokeType(bool leftHanded, bool serving, bool volley, float reach, Vector3 reachCenter,
                                      Vector3 strokePoint, Vector3 ballIncomingDirection);
// Replaces the strength flag of the type.
StrokeType AddStrokeTypeStrenght(StrokeType current, float normalizedShotSpeed);
StrokeType AddDefaultStrokeTypeStrenght(StrokeType current);

StrokeType GetStrokeStrength(float strokeInitialSpeed, float maxShotSpeed);
StrokeType GetStrokeDistance(Vector3 strokePoint, Vector3 reachCenter, float reach);
StrokeType GetStrokeHeight(Vector3 strokePoint, float reachCenterHeight);
// Whether the ball is in front of the player, less than 75° away from the direction to the net.
bool IsForward(Vector3 receivePosition, Vector3 ballPosition);

float GetRallyPower(StrokeType type, const GameplayAttributes& attributes);
float GetAccuracy(StrokeType type, const GameplayAttributes& attributes);
float GetMaxPower(const GameplayAttributes& attributes);

// Returns the lowest point at which a ball clears the net on its way from `pointA` to `pointB`. Both are points on the
// ground (x and z).
Vector3 NetTestPosition(Vector2 pointA, Vector2 pointB, float netHeight, float ballRadius);
// Returns where a ball from `pointA` to `pointB` leaves the court, over the baseline or a sideline. `baseline` is the z
// coordinate of the baseline.
Vector3 BaselineTestPosition(Vector2 pointA, Vector2 pointB, float baseline, float minX, float maxX);

}  // namespace Gameplay::StrokeUtil
