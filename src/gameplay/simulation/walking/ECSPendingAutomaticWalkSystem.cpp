/*
 * Goes from each stroke collision to the player and the ball involved, and stores a planned walk
 * on the player as a target position and a speed. The target is the waiting position for this
 * bounce, or a point on the way there if the ball is going out. Nothing moves yet:
 * ECSPlayerAutomaticWalkSystem starts the walk after the swing and then removes the plan.
 */
#include "gameplay/simulation/walking/ECSPendingAutomaticWalkSystem.h"

#include <algorithm>

#include "ecs/generated/components/bot.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/movement/ECSPlayerSpeedUpdateSystem.h"
#include "gameplay/simulation/receive/WaitStrategy.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "gameplay/simulation/walking/AutomaticWalkDrawer.h"

namespace Gameplay {

using Platform::Vector3;

ECSPendingAutomaticWalkSystem::ECSPendingAutomaticWalkSystem(const GameConfig& config, GameContext& game)
    : config(config), game(game), collisions(Needs(game.GetGroup(GameMatcher::ECSStrokeCollision))) {}

void ECSPendingAutomaticWalkSystem::Execute() {
    for (GameEntity* struck : collisions) {
        const ECSStrokeCollisionComponent& collision = struck->eCSStrokeCollision();
        for (GameEntity* player : game.GetEntitiesWithECSPlayer(collision.PlayerId)) {
            // A plan that is still pending is kept, so the same collision doesn't replace it on a
            // later tick. PlanWalk needs ECSStroking for the timing of the swing.
            if (player->hasECSPendingAutomaticWalk() || !player->hasECSStroking()) continue;
            for (GameEntity* ball : game.GetEntitiesWithECSBall(collision.BallId)) PlanWalk(*player, *ball);
        }
    }
}

void ECSPendingAutomaticWalkSystem::PlanWalk(GameEntity& player, const GameEntity& ball) const {
    const NewTennisBallTrajectory& shot = ball.eCSFlightState().Trajectory();
    const Vector3 bounce = shot.BouncePosition(1);
    const Vector3 position = player.eCSPosition().Position;
    const float offset = config.Parameters.AutomaticMovementOffset();
    const Vector3 waitPosition = WaitStrategy::CalculateWaitPositionClamped(
        position, bounce, offset, config.Parameters.AutomaticMovementClampValue());
    // The server simulates the players one at a time, and only the one being simulated is clockable. The stored speed
    // of the others is out of date, so calculate it again.
    const float runningSpeed =
        player.isECSClockable() ? player.eCSSpeed().Value : ECSPlayerSpeedUpdateSystem::GetSpeed(player);
    const float speed = runningSpeed * config.Parameters.AutomaticMovementSpeedModifier();

    Vector3 way = waitPosition - position;
    if (!ball.isECSValidTrajectory()) {
        // The ball will land outside the court, so the player only walks until it bounces.
        const ECSStrokingComponent& stroking = player.eCSStroking();
        // The swing ends at StartTick + TicksDuration. With a start at tick 100, a duration of 30
        // and a contact at tick 112, 18 ticks remain.
        const int32_t restOfSwing = stroking.TicksDuration + stroking.StartTick - stroking.CollisionTick;
        // The walk can't start before the swing ends, so the rest of the swing is subtracted. At
        // 0.02 s per tick, 18 ticks take 0.36 s, and a bounce after 1.2 s leaves 0.84 s. If the
        // ball bounces before the swing ends, the time is 0 and the player stays in place.
        const float timeToWalk =
            std::max(0.0f, shot.TimeTillNthBounce(1) -
                               game.eCSTimeScale().unscaledFixedDeltaTime() * static_cast<float>(restOfSwing));
        const Vector3 walk = way.Normalized() * (speed * timeToWalk);
        // Takes the shorter way, so that a fast player doesn't walk past the waiting position.
        if (walk.SqrMagnitude() < way.SqrMagnitude()) way = walk;
    }
    const Vector3 walkPosition = position + way;
    player.ReplaceECSPendingAutomaticWalk(walkPosition, speed);

    if (player.hasECSAutomaticWalkDebug() && player.eCSAutomaticWalkDebug().Drawer) {
        // The drawn offset takes its sign from the player's side of z = 0, so a positive offset
        // points away from the middle on both sides.
        player.eCSAutomaticWalkDebug().Drawer->Draw(bounce, walkPosition, waitPosition,
                                                    {0.0f, 0.0f, position.z < 0.0f ? -offset : offset});
    }
}

}  // namespace Gameplay
