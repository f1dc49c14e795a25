/*
 * On a stroke input, replaces the player's run with a movement that continues in the same
 * direction for a distance set by the stroke type. ECSPlayerRecoverMovementCreateSystem must have
 * stored the direction and speed before, because Recover relies on them and removes them at the
 * end. The walk area limits the target.
 */
#include "gameplay/simulation/walking/ECSRecoverMovementSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/geometry/GeometryLineRectClampUtil.h"
#include "gameplay/simulation/movement/StartMovement.h"
#include "gameplay/simulation/strokes/StrokeMetadataUtil.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

using Platform::Vector3;

ECSRecoverMovementSystem::ECSRecoverMovementSystem(const GameConfig& config, GameContext& game, InputContext& input,
                                                   GameStateContext& gameState)
    : config(config), game(game), gameState(gameState), strokes(Needs(input.GetGroup(InputMatcher::ECSStrokeInput))) {}

void ECSRecoverMovementSystem::Execute() {
    for (InputEntity* stroke : strokes) {
        for (GameEntity* player : game.GetEntitiesWithECSPlayer(stroke->eCSStrokeInput().OwnerId)) {
            if (player->hasECSStroking()) Recover(*player);
        }
    }
}

void ECSRecoverMovementSystem::Recover(GameEntity& player) const {
    const float distance =
        StrokeMetadataUtil::GetStrokeRecoverDistance(player.eCSStroking().StrokeType, config.AnimationMetadata);
    const ECSRecoverMovementComponent& recover = player.eCSRecoverMovement();
    if (distance > 0.0f) {
        // With a direction of (0.6, 0, 0.8) and a distance of 0.5, the target is 0.3 further along
        // x and 0.4 along z.
        const Vector3 way = recover.Direction.Normalized() * distance;
        StartMovement(player, Sanitize(player, player.eCSPosition().Position + way), recover.Speed);
        // For stamina, this still counts as running to the ball, so ReceiveK applies and not
        // RelaxedK.
        player.eCSStaminaSpeed().Value = recover.Speed * config.StaminaParameters.ReceiveK();
    } else if (player.hasECSMovement()) {
        // A stroke type without a recover distance ends the run, so that the player doesn't slide
        // on while swinging.
        player.RemoveECSMovement();
    }
    player.RemoveECSRecoverMovement();
}

// Moves the target into the player's walk area if it's outside.
Vector3 ECSRecoverMovementSystem::Sanitize(const GameEntity& player, Vector3 target) const {
    const Vector3 position = player.eCSPosition().Position;
    // Without a walk area, the target stays unchanged. If there are several, each one checks the
    // target that the previous one left.
    for (GameStateEntity* area : gameState.GetEntitiesWithECSWalkArea(player.eCSPlayer().Id)) {
        const Platform::Rect& walkArea = area->eCSRect().Value;
        // The rectangle is two-dimensional, so the world's z is its second coordinate.
        if (walkArea.Contains({target.x, target.z})) continue;
        target = GeometryLineRectClampUtil::ClampPosition(walkArea, {position.x, position.z}, {target.x, target.z});
    }
    return target;
}

}  // namespace Gameplay
