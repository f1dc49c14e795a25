#pragma once

#include "ecs/components/StrokeType.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "platform/math/Vector3.h"

namespace Gameplay::StrokeUtil {

using Metagame::GameplayAttributes;
using Platform::Vector2;
using Platform::Vector3;

// Returns the type of a stroke, which depends on the positions of the player and the ball. The strength is added to the
// type later, because the speed of the shot isn't known yet.
StrokeType GetStrokeContactStrokeType(bool leftHanded, bool serving, bool volley, float reach, Vector3 reachCenter,
                                      Vector3 strokePoint, Vector3 ballIncomingDirection);
// The next two functions return the type with a new strength flag. The second one always sets medium strength.
StrokeType AddStrokeTypeStrenght(StrokeType current, float normalizedShotSpeed);
StrokeType AddDefaultStrokeTypeStrenght(StrokeType current);

StrokeType GetStrokeStrength(float strokeInitialSpeed, float maxShotSpeed);
StrokeType GetStrokeDistance(Vector3 strokePoint, Vector3 reachCenter, float reach);
StrokeType GetStrokeHeight(Vector3 strokePoint, float reachCenterHeight);
// Returns true if the ball is in front of the player: the direction to the ball is less than 75° from the direction to
// the net.
bool IsForward(Vector3 receivePosition, Vector3 ballPosition);

float GetRallyPower(StrokeType type, const GameplayAttributes& attributes);
float GetAccuracy(StrokeType type, const GameplayAttributes& attributes);
float GetMaxPower(const GameplayAttributes& attributes);

// Returns the lowest point above the net through which a ball can fly from `pointA` to `pointB`. `pointA` and `pointB`
// are (x, z) on the ground.
Vector3 NetTestPosition(Vector2 pointA, Vector2 pointB, float netHeight, float ballRadius);
// Returns where a ball from `pointA` to `pointB` leaves the court, over the baseline or a sideline. `baseline` is the z
// coordinate of the baseline.
Vector3 BaselineTestPosition(Vector2 pointA, Vector2 pointB, float baseline, float minX, float maxX);

}  // namespace Gameplay::StrokeUtil
