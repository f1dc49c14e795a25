/*
 * Removes the short-lived marks of a stroke. The serving cleanup finds its balls through the
 * collisions, so it has to run before the system that removes them. The holder has a cleanup of
 * its own, so it can outlive the collision that was created with it.
 */
#include "gameplay/simulation/ball/StrokeCollisionCleanupSystems.h"

#include "ecs/generated/components/flight.h"

namespace Gameplay {

ECSBallServingCleanupSystem::ECSBallServingCleanupSystem(GameContext& game)
    : game(game), collisions(Needs(game.GetGroup(GameMatcher::ECSStrokeCollision))) {}

void ECSBallServingCleanupSystem::Execute() {
    for (const GameEntity* struck : collisions) {
        for (GameEntity* ball : game.GetEntitiesWithECSBall(struck->eCSStrokeCollision().BallId)) {
            // Strokes in a rally come through here too, and their balls no longer have this
            // component.
            if (ball->hasECSServing()) ball->RemoveECSServing();
        }
    }
}

ECSBallStrokeCollisionCleanupSystem::ECSBallStrokeCollisionCleanupSystem(GameContext& game)
    : collisions(Needs(game.GetGroup(GameMatcher::ECSStrokeCollision))) {}

void ECSBallStrokeCollisionCleanupSystem::Execute() {
    for (GameEntity* struck : collisions) struck->RemoveECSStrokeCollision();
}

ECSStrokeCollisionHolderCleanupSystem::ECSStrokeCollisionHolderCleanupSystem(GameContext& game)
    : holders(Needs(game.GetGroup(GameMatcher::ECSStrokeCollisionHolder))) {}

void ECSStrokeCollisionHolderCleanupSystem::Execute() {
    for (GameEntity* holder : holders) holder->RemoveECSStrokeCollisionHolder();
}

}  // namespace Gameplay
