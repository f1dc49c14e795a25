#include "gameplay/simulation/players/CharacterUtil.h"

#include <cmath>

namespace Gameplay::CharacterUtil {

namespace {

float ReachDistance(Vector3 strokePoint, Vector3 reachCenter) {
    return GetReachVector(strokePoint, reachCenter).Magnitude();
}

}  // namespace

float CharacterReachCenterHeight(const GameplayAttributes& attributes) { return attributes.Height() * 0.75f; }

Vector3 CharacterReachCenter(const GameplayAttributes& attributes, Vector3 characterPosition) {
    return {characterPosition.x, CharacterReachCenterHeight(attributes), characterPosition.z};
}

float MaxReach(float reach) { return reach * MaxReachRatio; }

Vector3 GetReachVector(Vector3 strokePoint, Vector3 reachCenter) {
    const Vector3 reach = strokePoint - reachCenter;
    return reach.Normalized().y < 0.0f ? Vector3{reach.x, 0.0f, reach.z} : reach;
}

bool IsSmash(Vector3 strokePoint, Vector3 reachCenter) {
    return GetReachVector(strokePoint, reachCenter).Normalized().y > SmashDotThreshold;
}

bool HasStepBackSmashHeight(float ballHeight, float reach, float reachCenterHeight) {
    return ballHeight - reachCenterHeight >= SmashStepBackRatio * reach;
}

bool IsLowBall(Vector3 strokePoint, float reachCenterHeight) { return strokePoint.y < reachCenterHeight * 0.26666668f; }

bool IsBodyStroke(Vector3 strokePoint, Vector3 reachCenter, float reach) {
    return ReachDistance(strokePoint, reachCenter) <= BodyUpperLimitRatio * reach;
}

bool IsStrokeCloseDistance(Vector3 strokePoint, Vector3 reachCenter, float reach) {
    const float distance = ReachDistance(strokePoint, reachCenter);
    return BodyUpperLimitRatio * reach < distance && distance <= CloseUpperLimitRatio * reach;
}

bool IsStrokeOptimalDistance(Vector3 strokePoint, Vector3 reachCenter, float reach) {
    const float distance = ReachDistance(strokePoint, reachCenter);
    return CloseUpperLimitRatio * reach < distance && distance <= OptimalUpperLimitRatio * reach;
}

bool IsStrokeFarDistance(Vector3 strokePoint, Vector3 reachCenter, float reach) {
    const float distance = ReachDistance(strokePoint, reachCenter);
    return OptimalUpperLimitRatio * reach < distance && distance <= FarUpperLimitRatio * reach;
}

bool IsStrokeSuperFarDistance(Vector3 strokePoint, Vector3 reachCenter, float reach) {
    return FarUpperLimitRatio * reach < ReachDistance(strokePoint, reachCenter);
}

bool IsUsingForehand(bool leftHanded, Vector3 characterPosition, Vector3 ballPosition, Vector3 ballIncomingDirection) {
    const float side = (ballPosition.z - characterPosition.z) * ballIncomingDirection.x -
                       (ballPosition.x - characterPosition.x) * ballIncomingDirection.z;
    return leftHanded ? side < 0.0f : side > 0.0f;
}

bool IsSmashForehand(bool leftHanded, Vector3 characterPosition, Vector3 ballIncomingDirection) {
    const float side = -ballIncomingDirection.x * characterPosition.z;
    return leftHanded ? side < 0.0f : side > 0.0f;
}

float GetCharacterSpeedMultiplier(float currentMovementSpeed) { return currentMovementSpeed / ReferenceRunningSpeed; }

float GetCharacterSpeedByMovementDirection(const GameplayAttributes& attributes, Vector3 playerLookDirection,
                                           float playerSpeed, HalfCourtSide playerCourtSide) {
    const bool toNet =
        playerCourtSide == HalfCourtSide::Negative ? playerLookDirection.z > 0.0f : playerLookDirection.z < 0.0f;
    const float multiplier = toNet ? attributes.ForwardSpeedMultiplier() : attributes.BackwardSpeedMultiplier();
    const float lateral = playerLookDirection.Normalized().x * playerSpeed;
    const float lateralSquare = lateral * lateral;
    // Clamp the difference to 0, because rounding errors can make it slightly negative if the player runs parallel to
    // the net.
    const float depth = std::sqrt(std::fmax(playerSpeed * playerSpeed - lateralSquare, 0.0f)) * multiplier;
    return std::sqrt(lateralSquare + depth * depth);
}

}  // namespace Gameplay::CharacterUtil
