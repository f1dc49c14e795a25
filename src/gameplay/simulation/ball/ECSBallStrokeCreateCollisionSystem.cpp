/*
 * Compares each local striker's clock with the tick planned for the hit. When they are equal,
 * balls with a planned contact get a collision, from which ECSBallStrokeSystem launches the new
 * flight.
 */
#include "gameplay/simulation/ball/ECSBallStrokeCreateCollisionSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"

namespace Gameplay {

ECSBallStrokeCreateCollisionSystem::ECSBallStrokeCreateCollisionSystem(GameContext& game)
    : balls(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSStrokeContact)))),
      strikers(Needs(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSStroking, GameMatcher::ECSClock, GameMatcher::ECSClockable)
                            .NoneOf(GameMatcher::ECSRemote)))) {}

void ECSBallStrokeCreateCollisionSystem::Execute() {
    for (GameEntity* ball : balls) {
        for (const GameEntity* striker : strikers) {
            const ECSStrokingComponent& stroking = striker->eCSStroking();
            // The ticks must be equal, so a clock that has already passed the collision tick
            // causes no late hit.
            if (striker->eCSClock().Tick != stroking.CollisionTick) continue;
            const int32_t playerId = striker->eCSPlayer().Id;
            const int32_t ballId = ball->eCSBall().Id;
            // If two strikers hit in the same tick, the later one in the group overwrites the
            // collision of the first.
            ball->ReplaceECSStrokeCollision(playerId, ballId, stroking.SwipeNormalizedSpeed);
            ball->ReplaceECSStrokeCollisionHolder(playerId, ballId);
        }
    }
}

}  // namespace Gameplay
