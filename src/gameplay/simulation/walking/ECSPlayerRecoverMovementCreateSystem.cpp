/*
 * For each receive input, stores the direction from the player to their reception position,
 * together with their current speed. ECSRecoverMovementSystem uses and removes this when the
 * stroke input arrives.
 */
#include "gameplay/simulation/walking/ECSPlayerRecoverMovementCreateSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"

namespace Gameplay {

using Platform::Vector3;

ECSPlayerRecoverMovementCreateSystem::ECSPlayerRecoverMovementCreateSystem(GameContext& game, InputContext& input)
    : game(game), receives(Needs(input.GetGroup(InputMatcher::ECSReceiveBallInput))) {}

void ECSPlayerRecoverMovementCreateSystem::Execute() {
    for (InputEntity* receive : receives) {
        for (GameEntity* player : game.GetEntitiesWithECSPlayer(receive->eCSReceiveBallInput().OwnerId)) {
            if (!player->hasECSStrokeContact()) continue;
            const Vector3 position = player->eCSPosition().Position;
            Vector3 way = player->eCSBallReception().Position - position;
            // A player who already stands at the reception position, within about 0.00001 units,
            // has no usable direction, so the stroke point provides it. Its height is dropped to
            // keep the movement horizontal.
            if (way.SqrMagnitude() < 9.9999994e-11f) {
                way = player->eCSStrokeContact().StrokePoint - position;
                way.y = 0.0f;
            }
            player->ReplaceECSRecoverMovement(way.Normalized(), player->eCSSpeed().Value);
        }
    }
}

}  // namespace Gameplay
