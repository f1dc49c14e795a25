/*
 * On each stroke collision, puts the warp state of the ball that was hit back to its defaults,
 * except for the miss offset.
 */
#include "court/presentation/ball/warp/ECSBallWarpResetSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"

namespace Gameplay {

ECSBallWarpResetSystem::ECSBallWarpResetSystem(GameContext& game)
    : game(game), strokes(game.GetGroup(GameMatcher::ECSStrokeCollision)) {}

void ECSBallWarpResetSystem::Execute() {
    for (const GameEntity* stroke : strokes) {
        for (GameEntity* ball : game.GetEntitiesWithECSBall(stroke->eCSStrokeCollision().BallId)) {
            if (!ball->hasECSWarpedParametricTime()) continue;
            ECSWarpedParametricTimeComponent& drawn = ball->eCSWarpedParametricTime();
            // Saved first because the assignment below clears the whole component, including the
            // offset from which a missed ball flies on.
            const float missed = drawn.StrokeMissOffset;
            drawn = {};
            drawn.StrokeMissOffset = missed;
        }
    }
}

}  // namespace Gameplay
