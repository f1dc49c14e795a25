/*
 * Estimates by interpolation, without a simulation, how far a player gets along a straight line in
 * the time that the ball leaves them. The share of the way is clamped to 0..1, so the player
 * neither runs backwards nor past the target. The trajectory's times are used directly as seconds,
 * without the division by power seen in ReceiveStrategy.cpp.
 */
#include "gameplay/simulation/receive/UnreachableBallReception.h"

#include <algorithm>
#include <cmath>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"
#include "flight/NewTennisBallTrajectory.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "platform/math/Mathf.h"

namespace Gameplay::UnreachableBallReception {

using Platform::Mathf::Clamp01;

namespace {

const Metagame::GameplayAttributes& AttributesOf(const GameEntity& player) {
    return *player.eCSGameplayAttributes().CharacterAttributes;
}

// Returns how many seconds the player needs to run the length of the vector `way`.
float RunningTime(const GameEntity& player, Vector3 way) { return way.Magnitude() / player.eCSSpeed().Value; }

}  // namespace

// Compares distances from the net at the first moment the player could swing. A player at z = -11
// is passed if the ball is at z = -12 by then. The racket string can shorten the delay.
bool IsFlyBy(const GameEntity& player, const NewTennisBallTrajectory& trajectory) {
    const Metagame::GameplayAttributes& attributes = AttributesOf(player);
    const float firstSwing =
        attributes.UnableToSwing() * attributes.StringSkills().QuickCatch.GetUnableToSwingMultiplier();
    return std::abs(trajectory.PositionAtTime(firstSwing).z) > std::abs(player.eCSPosition().Position.z);
}

Vector3 GetUnreachableBallReception(int bounce, const GameEntity& player, const NewTennisBallTrajectory& trajectory,
                                    Vector3 reception) {
    const Vector3 position = player.eCSPosition().Position;
    const Vector3 way = reception - position;
    // The player stands still during the response time. With a bounce after 1.5 seconds, a
    // response time of 0.3 and a run of 2 seconds, they cover 1.2 / 2 = 0.6 of the way.
    const float timeToRun = std::max(0.0f, trajectory.TimeTillNthBounce(bounce) - AttributesOf(player).ResponseTime());
    return position + Clamp01(timeToRun / RunningTime(player, way)) * way;
}

Vector3 GetLetReceivePositionUntilBounce(int bounce, const GameEntity& player,
                                         const NewTennisBallTrajectory& trajectory, Vector3 reception,
                                         Vector3 beforeLetReception, float timeTillLetReaction) {
    const Vector3 position = player.eCSPosition().Position;
    const float response = AttributesOf(player).ResponseTime();

    const Vector3 firstWay = beforeLetReception - position;
    const float firstTime = std::max(0.0f, timeTillLetReaction - response);
    // If the ball touches the net before the response time is over, `firstTime` is zero and the
    // player turns at their starting position.
    const Vector3 turn = position + firstWay * Clamp01(firstTime / RunningTime(player, firstWay));

    const Vector3 way = reception - turn;
    const float timeToRun = trajectory.TimeTillNthBounce(bounce) - timeTillLetReaction;
    const float responseLeft = std::max(0.0f, response - timeTillLetReaction);
    return turn + way * Clamp01(timeToRun / (RunningTime(player, way) - responseLeft));
}

Vector3 GetNotCrossNetBallReception(const GameEntity& player, const NewTennisBallTrajectory& trajectory,
                                    Vector3 reception) {
    const Vector3 position = player.eCSPosition().Position;
    const Vector3 way = reception - position;
    // The response time counts as part of the run. With 1.5 seconds of running, 0.5 of response
    // and 0.5 until the net, the player covers a quarter of the way.
    const float timeNeeded = RunningTime(player, way) + AttributesOf(player).ResponseTime();
    return position + way * Clamp01(trajectory.CrossNetTime() / timeNeeded);
}

}  // namespace Gameplay::UnreachableBallReception
