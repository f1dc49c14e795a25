#pragma once

#include "ecs/components/StrokeType.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "platform/math/Vector3.h"

namespace Gameplay::StrokeUtil {

using Metagame::GameplayAttributes;
using Platform::Vector2;
using Platform::Vector3;

// The class of a stroke by where the ball is met. Its strength is added once the shot is known.
StrokeType GetStrokeContactStrokeType(bool leftHanded, bool serving, bool volley, float reach, Vector3 reachCenter,
                                      Vector3 strokePoint, Vector3 ballIncomingDirection);
// In place of the strength that the type has.
StrokeType AddStrokeTypeStrenght(StrokeType current, float normalizedShotSpeed);
StrokeType AddDefaultStrokeTypeStrenght(StrokeType current);

StrokeType GetStrokeStrength(float strokeInitialSpeed, float maxShotSpeed);
StrokeType GetStrokeDistance(Vector3 strokePoint, Vector3 reachCenter, float reach);
StrokeType GetStrokeHeight(Vector3 strokePoint, float reachCenterHeight);
// Whether the ball is met in front of the player: less than 75° off the way to the net.
bool IsForward(Vector3 receivePosition, Vector3 ballPosition);

float GetRallyPower(StrokeType type, const GameplayAttributes& attributes);
float GetAccuracy(StrokeType type, const GameplayAttributes& attributes);
float GetMaxPower(const GameplayAttributes& attributes);

// The lowest place for a ball that flies over the net from one point of the ground to another (x and z).
Vector3 NetTestPosition(Vector2 pointA, Vector2 pointB, float netHeight, float ballRadius);
// Where a ball on its way from one point of the ground to another leaves the court: over the baseline, which
// lies at the given y, or over a side line.
Vector3 BaselineTestPosition(Vector2 pointA, Vector2 pointB, float baseline, float minX, float maxX);

}  // namespace Gameplay::StrokeUtil
