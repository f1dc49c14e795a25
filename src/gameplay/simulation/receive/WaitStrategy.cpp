/*
 * Finds the waiting position by intersecting a line through the expected stroke with the player's
 * own depth on the court.
 */
#include "gameplay/simulation/receive/WaitStrategy.h"

#include <algorithm>

namespace Gameplay::WaitStrategy {

// The fixed point lies across the net from the stroke, so a positive `maxZOffset` keeps the
// divisor from being zero. For a stroke at x = 4, z = 12 and an offset of 4, a player at z = -12
// waits at 4 * -8 / 16 = -2.
float EstimateWaitPosition(Vector3 initialPosition, Vector3 expectedStrokePosition, float maxZOffset) {
    const float pivot = expectedStrokePosition.z >= 0.0f ? -maxZOffset : maxZOffset;
    return expectedStrokePosition.x * (initialPosition.z - pivot) / (expectedStrokePosition.z - pivot);
}

Vector3 CalculateWaitPosition(Vector3 initialPosition, Vector3 expectedStrokePosition, float maxZOffset) {
    return {EstimateWaitPosition(initialPosition, expectedStrokePosition, maxZOffset), initialPosition.y,
            initialPosition.z};
}

Vector3 CalculateWaitPositionClamped(Vector3 initialPosition, Vector3 expectedStrokePosition, float maxZOffset,
                                     float clampValue) {
    const float x = EstimateWaitPosition(initialPosition, expectedStrokePosition, maxZOffset);
    return {std::max(std::min(x, clampValue), -clampValue), initialPosition.y, initialPosition.z};
}

}  // namespace Gameplay::WaitStrategy
