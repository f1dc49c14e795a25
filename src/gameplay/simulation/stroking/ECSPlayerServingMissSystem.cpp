#include "gameplay/simulation/stroking/ECSPlayerServingMissSystem.h"

#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"

namespace Gameplay {

ECSPlayerServingMissSystem::ECSPlayerServingMissSystem(GameContext& game)
    : servers(
          Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSPlayer, GameMatcher::ECSServing,
                                                 GameMatcher::ECSStrokeContact, GameMatcher::ECSMissedStroke)))),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSOwner,
                                             GameMatcher::ECSServing, GameMatcher::ECSStrokeContact))) {}

void ECSPlayerServingMissSystem::Execute() {
    for (GameEntity* server : servers) {
        server->RemoveECSServing();
        server->RemoveECSStrokeContact();
        server->setECSLockedMovement(false);
        if (server->hasECSRecoverMovement()) server->RemoveECSRecoverMovement();
        server->setECSMissedStroke(false);
        if (server->hasECSMovement()) server->RemoveECSMovement();
        for (GameEntity* ball : balls) {
            ball->setECSInGame(false);
            ball->setECSThrow(false);
            ball->RemoveECSStrokeContact();
            ball->RemoveECSServing();
            ball->RemoveECSOwner();
            ball->RemoveECSFlightState();
            if (ball->hasECSExpectedReceiver()) ball->RemoveECSExpectedReceiver();
        }
    }
}

}  // namespace Gameplay
