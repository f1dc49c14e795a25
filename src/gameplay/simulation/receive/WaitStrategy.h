#pragma once

#include "platform/math/Vector3.h"

// Calculates where a player waits for the opponent's stroke. Players only move sideways, not towards the net or away
// from it. They wait on a line that runs from the opponent's expected position to the player's half, and crosses the
// centre line of the court there.
namespace Gameplay::WaitStrategy {

using Platform::Vector3;

// Returns the x coordinate where the player waits. `maxZOffset` is the distance from the net to the point where the
// line from the opponent crosses the centre line, in metres.
float EstimateWaitPosition(Vector3 initialPosition, Vector3 expectedStrokePosition, float maxZOffset);
Vector3 CalculateWaitPosition(Vector3 initialPosition, Vector3 expectedStrokePosition, float maxZOffset);
// Like CalculateWaitPosition, but keeps the player within `clampValue` metres of the middle of the court.
Vector3 CalculateWaitPositionClamped(Vector3 initialPosition, Vector3 expectedStrokePosition, float maxZOffset,
                                     float clampValue);

}  // namespace Gameplay::WaitStrategy
