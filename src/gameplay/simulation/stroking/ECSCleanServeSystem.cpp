#include "gameplay/simulation/stroking/ECSCleanServeSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"

namespace Gameplay {

ECSCleanServeSystem::ECSCleanServeSystem(GameContext& game)
    : game(game),
      servers(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSServer)))),
      collisions(Needs(game.GetGroup(GameMatcher::ECSStrokeCollision))) {}

void ECSCleanServeSystem::Execute() {
    for (GameEntity* server : servers) {
        for (const GameEntity* struck : collisions) {
            const ECSStrokeCollisionComponent& collision = struck->eCSStrokeCollision();
            if (collision.PlayerId != server->eCSPlayer().Id) continue;
            const GameEntity* ball = game.GetEntitiesWithECSBall(collision.BallId).SingleEntity();
            if (!ball->isECSValidTrajectory() || ball->isECSLet()) continue;
            server->RemoveECSServer();
            break;
        }
    }
}

}  // namespace Gameplay
