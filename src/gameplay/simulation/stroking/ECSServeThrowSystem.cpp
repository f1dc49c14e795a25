/*
 * Turns each throw input into a serve in progress. It looks up the player who threw, records the
 * toss, replaces normal movement with a recover movement along the court, and lets
 * PlanServeContact plan the strike.
 */
#include "gameplay/simulation/stroking/ECSServeThrowSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/ball/ServeToss.h"

namespace Gameplay {

ECSServeThrowSystem::ECSServeThrowSystem(GameContext& game, InputContext& input)
    : game(game), throws(Needs(input.GetGroup(InputMatcher::ECSThrowInput))) {}

void ECSServeThrowSystem::Execute() {
    for (const InputEntity* entity : throws) {
        const ECSThrowInputComponent& toss = entity->eCSThrowInput();
        GameEntity& server = *game.GetEntitiesWithECSPlayer(toss.OwnerId).SingleEntity();
        if (!server.hasECSServer()) continue;
        // The serve keeps the tick from the input, while the contact below is planned from the
        // server's current clock.
        server.ReplaceECSServing(toss.SimulationTick);
        server.setECSLockedMovement(true);
        if (server.hasECSMovement()) server.RemoveECSMovement();
        // The net lies at z = 0, so a server at z = -11 faces +1 and one at z = 11 faces -1.
        const float toNet = server.eCSPosition().Position.z < 0.0f ? 1.0f : -1.0f;
        server.ReplaceECSRecoverMovement({.Direction = {0.0f, 0.0f, toNet}, .Speed = server.eCSSpeed().Value});
        PlanServeContact(server, server, server.eCSClock().Tick);
    }
}

}  // namespace Gameplay
