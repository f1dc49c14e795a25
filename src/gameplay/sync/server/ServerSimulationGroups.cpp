#include "gameplay/sync/server/ServerSimulationGroups.h"

#include "gameplay/rules/clocks/EntityClockSystems.h"
#include "gameplay/simulation/ECSSimulationSystems.h"
#include "gameplay/simulation/aim/ECSComputeStrokeSystems.h"
#include "gameplay/simulation/aim/StrokeInfoSystems.h"
#include "gameplay/simulation/ball/ECSBallSimulationSystems.h"
#include "gameplay/simulation/inputs/MoveInputSystems.h"
#include "gameplay/sync/server/InputHistoryWriterSystems.h"
#include "gameplay/sync/server/ServerInputSystems.h"
#include "gameplay/sync/server/StatePushSystems.h"
#include "gameplay/sync/server/StrokeDelaySystems.h"
#include "gameplay/sync/state/ECSPlayerHistoryKeeperSystem.h"

namespace Gameplay {

ECSServerSimulationSystems::ECSServerSimulationSystems(const GameConfig& config, Contexts& contexts,
                                                       ReceiveStrategyWrapper& lookAhead)
    : Feature("Server Simulation Systems") {
    GameContext& game = contexts.game();
    Add<ECSClockSystem>(game, contexts.gameState());
    Add<ECSServerPlayerInputCreatorSystem>(game, contexts.input());
    // Calculate the strokes of human players again from their swipes, instead of using the results that their clients
    // sent.
    Add<ECSStrokeInfoCleanUpSystem>(game);
    Add<ECSCreateStrokeInfoFromStrokeSystem>(game, contexts.input(), contexts.gameState());
    Add<ECSComputeStrokeSystems>(config, contexts);
    Add<ECSStrokeOverrideSystem>(game, contexts.input());
    Add<ECSPlayerMoveInputSanitizerSystem>(game, contexts.gameState(), contexts.input());
    Add<ECSServerInputHistoryWriterSystems>(contexts);
    Add<ECSSimulationSystems>(config, contexts, lookAhead);
    Add<ECSPlayerHistoryKeeperSystem>(game);
    Add<ECSServerStrokeDelaySystems>(contexts);
    Add<ECSServerInputCleanupSystem>(contexts.input());
    Add<ECSBallStateWatcherSystem>(game, contexts.remoteState());
}

ECSServerPlayerSimulationSystems::ECSServerPlayerSimulationSystems(const GameConfig& config, Contexts& contexts,
                                                                   ReceiveStrategyWrapper& lookAhead)
    : Feature("Server Player Simulation Systems") {
    Add<ECSClockSystem>(contexts.game(), contexts.gameState());
    Add<ECSServerPlayerInputCreatorSystem>(contexts.game(), contexts.input());
    Add<ECSPlayerMoveInputSanitizerSystem>(contexts.game(), contexts.gameState(), contexts.input());
    Add<ECSPlayerSimulationSystems>(config, contexts, lookAhead);
    Add<ECSServerStrokeDelaySystems>(contexts);
    Add<ECSServerInputCleanupSystem>(contexts.input());
}

ECSServerBallSimulationSystems::ECSServerBallSimulationSystems(Contexts& contexts, const GameConfig& config)
    : Feature("Server Ball Simulation Systems") {
    Add<ECSClockSystem>(contexts.game(), contexts.gameState());
    Add<ECSServerBallInputCreatorSystem>(contexts.game(), contexts.input());
    Add<ECSBallSimulationSystems>(contexts, config);
    Add<ECSServerInputCleanupSystem>(contexts.input());
}

}  // namespace Gameplay
