#include "gameplay/sync/client/ECSClientReconciliationSystems.h"

#include "gameplay/rules/clocks/EntityClockSystems.h"
#include "gameplay/simulation/ECSSimulationSystems.h"
#include "gameplay/simulation/ball/ECSBallSimulationSystems.h"
#include "gameplay/simulation/inputs/ECSInputCleanupSystem.h"
#include "gameplay/sync/client/ClientHistorySystems.h"
#include "gameplay/sync/client/FastForwardSystems.h"
#include "gameplay/sync/client/ReconciliationSystems.h"

namespace Gameplay {

ECSFastForwardBallSystems::ECSFastForwardBallSystems(const GameConfig& config, Contexts& contexts)
    : Feature("Client Ball FF Systems") {
    GameContext& game = contexts.game();
    Add<ECSClockSystem>(game, contexts.gameState());
    Add<ECSFastForwardInputCreatorSystem>(game, contexts.history(), contexts.input());
    Add<ECSBallSimulationSystems>(contexts, config);
    Add<ECSLocalBallSystem>(game);
    Add<ECSBallHistoryWriterSystem>(game, contexts.history());
    Add<ECSInputCleanupSystem>(contexts.input());
}

ECSFastForwardPlayerSystems::ECSFastForwardPlayerSystems(const GameConfig& config, Contexts& contexts,
                                                         ReceiveStrategyWrapper& lookAhead)
    : Feature("Client Player FF Systems") {
    GameContext& game = contexts.game();
    Add<ECSClockSystem>(game, contexts.gameState());
    Add<ECSFastForwardInputCreatorSystem>(game, contexts.history(), contexts.input());
    Add<ECSPlayerSimulationSystems>(config, contexts, lookAhead);
    Add<ECSPlayerHistoryWriterSystem>(game, contexts.history(), contexts.input());
    Add<ECSInputCleanupSystem>(contexts.input());
}

ECSClientReconciliationSystems::ECSClientReconciliationSystems(
    IMatchStateClient& client, const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead,
    Utils::IReceivePositionWaitTimerUtil& receivePositionWaitTimer)
    : Feature("Client Reconciliation Systems") {
    GameContext& game = contexts.game();
    Add<ECSClientRemoteStateParserSystems>(client, contexts, receivePositionWaitTimer);
    Add<ECSClientHistoryCleanupSystem>(game, contexts.history(), contexts.remoteState());
    Add<ECSFastForwardBallSystem>(std::make_unique<ECSFastForwardBallSystems>(config, contexts), game);
    Add<ECSFastForwardPlayerSystem>(std::make_unique<ECSFastForwardPlayerSystems>(config, contexts, lookAhead), game);
}

}  // namespace Gameplay
