/*
 * Lists the systems that simulate the ball, in an order that matters. The ball moves first, then a
 * toss can start, and the collisions of the previous step are cleared before new ones are created
 * and turned into flights.
 */
#include "gameplay/simulation/ball/ECSBallSimulationSystems.h"

#include "gameplay/simulation/ball/ECSBallParametricMovementSystem.h"
#include "gameplay/simulation/ball/ECSBallStrokeCreateCollisionSystem.h"
#include "gameplay/simulation/ball/ECSBallStrokeSystem.h"
#include "gameplay/simulation/ball/ECSBallThrowStateCreateSystem.h"
#include "gameplay/simulation/ball/StrokeCollisionCleanupSystems.h"
#include "gameplay/simulation/score/ECSBallScoreOverrideSystem.h"
#include "gameplay/simulation/score/ECSBallScoreStringBufferSystem.h"
#include "gameplay/simulation/score/ECSBallScoreSystem.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

ECSBallSimulationSystems::ECSBallSimulationSystems(Contexts& contexts, const GameConfig& config)
    : Feature("Ball Simulation Systems") {
    GameContext& game = contexts.game();
    InputContext& input = contexts.input();
    Add<ECSBallParametricMovementSystem>(game);
    Add<ECSBallThrowStateCreateSystem>(input, game, config);
    // Has to come before the next system, which removes the collisions that this one reads.
    Add<ECSBallServingCleanupSystem>(game);
    Add<ECSBallStrokeCollisionCleanupSystem>(game);
    // Has to stay between the collision cleanup and the stroke system. If the cleanup ran after
    // it, no stroke would reach the stroke system.
    Add<ECSBallStrokeCreateCollisionSystem>(game);
    Add<ECSBallStrokeSystem>(game, contexts.gameState(), config.Parameters);
    Add<ECSBallScoreSystem>(game, input);
    Add<ECSBallScoreOverrideSystem>(game, input);
    Add<ECSBallScoreStringBufferSystem>(game, config);
}

}  // namespace Gameplay
