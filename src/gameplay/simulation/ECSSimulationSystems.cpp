/*
 * Puts together the simulation step for matches and for practice. Both variants update the bounds,
 * then simulate the players, then the ball; practice adds one more system at the end. Systems work
 * on shared contexts and see what earlier ones wrote in the same step, so the order of the Add
 * calls is part of the behavior. Moving a line can delay an effect by a step.
 */
#include "gameplay/simulation/ECSSimulationSystems.h"

#include "gameplay/simulation/ball/ECSBallSimulationSystems.h"
#include "gameplay/simulation/court/ECSInboundsUpdateSystem.h"
#include "gameplay/simulation/inputs/ECSEmojiSystem.h"
#include "gameplay/simulation/inputs/ECSForfeitSystem.h"
#include "gameplay/simulation/movement/ECSMoveSystem.h"
#include "gameplay/simulation/movement/ECSPlayerMovementSystems.h"
#include "gameplay/simulation/movement/ECSPlayerSpeedUpdateSystem.h"
#include "gameplay/simulation/receive/ECSReceivePositionSystem.h"
#include "gameplay/simulation/score/ECSStringBuffSystems.h"
#include "gameplay/simulation/stamina/ECSStaminaSystems.h"
#include "gameplay/simulation/stroking/ECSCleanServeSystem.h"
#include "gameplay/simulation/stroking/ECSPlayerRolesChangeSystem.h"
#include "gameplay/simulation/stroking/ECSPlayerServingMissSystem.h"
#include "gameplay/simulation/stroking/ECSPlayerStrokeFailSystem.h"
#include "gameplay/simulation/stroking/ECSServeThrowSystem.h"
#include "gameplay/simulation/stroking/ECSStrokingStateSystem.h"
#include "gameplay/simulation/stroking/ECSUnlockPlayerMovementSystem.h"
#include "gameplay/simulation/stroking/StrokeMomentSystems.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

ECSSimulationSystems::ECSSimulationSystems(const GameConfig& config, Contexts& contexts,
                                           ReceiveStrategyWrapper& lookAhead)
    : Feature("Simulation Systems") {
    // Runs before the players and the ball, so that both work with the same bounds within a step.
    Add<ECSInboundsUpdateSystem>(contexts.game(), contexts.gameState());
    Add<ECSPlayerSimulationSystems>(config, contexts, lookAhead);
    // The ball comes after the players, so it can react to their actions in the same step.
    Add<ECSBallSimulationSystems>(contexts, config);
}

ECSPracticeSimulationSystems::ECSPracticeSimulationSystems(const GameConfig& config, Contexts& contexts,
                                                           ReceiveStrategyWrapper& lookAhead)
    : Feature("Practice Simulation Systems") {
    Add<ECSInboundsUpdateSystem>(contexts.game(), contexts.gameState());
    Add<ECSPlayerSimulationSystems>(config, contexts, lookAhead);
    Add<ECSBallSimulationSystems>(contexts, config);
    // ECSPlayerSimulationSystems already contains this system. Practice therefore runs it twice
    // per step: once before the ball is simulated and once after.
    Add<ECSCleanServeSystem>(contexts.game());
}

ECSPlayerSimulationSystems::ECSPlayerSimulationSystems(const GameConfig& config, Contexts& contexts,
                                                       ReceiveStrategyWrapper& lookAhead)
    : Feature("Player Simulation Systems") {
    GameContext& game = contexts.game();
    GameStateContext& gameState = contexts.gameState();
    InputContext& input = contexts.input();
    TimeoutContext& timeout = contexts.timeout();
    Add<ECSEmojiSystem>(game, input);
    Add<ECSForfeitSystem>(game, gameState, input);
    Add<ECSUnlockPlayerMovementSystem>(game, timeout);
    // The seed, collision and fail systems stay in this order, ahead of movement, so that each can
    // use the results of the one before.
    Add<ECSPlayerStrokeSeedSystem>(game);
    Add<ECSPlayerStrokeCollisionSystem>(game);
    Add<ECSPlayerStrokeFailSystem>(config.Parameters, game);
    Add<ECSMoveSystem>(input, game, gameState);
    Add<ECSPlayerSpeedUpdateSystem>(game);
    // The only system here that gets lookAhead; the features above merely pass it down.
    Add<ECSReceivePositionSystem>(game, input, gameState, lookAhead);
    // The reset goes first. After ECSStringBuffSystems, it would act on the results of the current
    // step instead of the previous one.
    Add<ECSStringBuffResetSystems>(contexts);
    Add<ECSStringBuffSystems>(contexts, config);
    Add<ECSStaminaSystems>(config, contexts);
    Add<ECSServeThrowSystem>(game, input);
    Add<ECSStrokingStateSystem>(config, game, input);
    Add<ECSPlayerMovementSystems>(config, contexts);
    // Changes roles only after the serve, stroke and movement systems, so that they all see the
    // same roles during a step.
    Add<ECSPlayerRolesChangeSystem>(config, game, input, timeout);
    Add<ECSPlayerServingMissSystem>(game);
    Add<ECSCleanServeSystem>(game);
}

}  // namespace Gameplay
