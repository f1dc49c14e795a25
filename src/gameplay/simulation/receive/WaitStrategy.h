#pragma once

#include "platform/math/Vector3.h"

// Where a player waits for the opponent's stroke: at his own depth, on the line that leads from the expected
// stroke through the centre of the court.
namespace Gameplay::WaitStrategy {

using Platform::Vector3;

// The line passes the centre so far behind the net, seen from the expected stroke.
float EstimateWaitPosition(Vector3 initialPosition, Vector3 expectedStrokePosition, float maxZOffset);
Vector3 CalculateWaitPosition(Vector3 initialPosition, Vector3 expectedStrokePosition, float maxZOffset);
// Not farther from the centre line than the given value.
Vector3 CalculateWaitPositionClamped(Vector3 initialPosition, Vector3 expectedStrokePosition, float maxZOffset,
                                     float clampValue);

}  // namespace Gameplay::WaitStrategy
