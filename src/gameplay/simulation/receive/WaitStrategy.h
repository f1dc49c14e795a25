#pragma once

#include "platform/math/Vector3.h"

// Calculates where a player waits for the opponent's stroke. The player only moves sideways, not towards the net or
// away from it. They stop on the straight line that runs from the opponent's expected position through a fixed point on
// the centre line, in the player's half.
namespace Gameplay::WaitStrategy {

using Platform::Vector3;

// Returns the x coordinate where the player waits. `maxZOffset` is the distance from the net to the fixed point on the
// centre line, in metres.
float EstimateWaitPosition(Vector3 initialPosition, Vector3 expectedStrokePosition, float maxZOffset);
Vector3 CalculateWaitPosition(Vector3 initialPosition, Vector3 expectedStrokePosition, float maxZOffset);
// Like CalculateWaitPosition, but the player stays within `clampValue` metres of the centre line.
Vector3 CalculateWaitPositionClamped(Vector3 initialPosition, Vector3 expectedStrokePosition, float maxZOffset,
                                     float clampValue);

}  // namespace Gameplay::WaitStrategy
