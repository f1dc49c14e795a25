#include "gameplay/worlds/ServerRoots.h"

#include "gameplay/rules/clocks/EntityClockSystems.h"
#include "gameplay/rules/matchend/MatchReportSystems.h"
#include "gameplay/rules/rally/ECSGameStateFlowSystems.h"
#include "gameplay/rules/score/ECSStringsEffectResetSystem.h"
#include "gameplay/rules/timers/ECSTimeoutHealthSystem.h"
#include "gameplay/rules/timers/FixedTimerSystems.h"
#include "gameplay/rules/timers/FlightTimeoutSystems.h"
#include "gameplay/simulation/ball/StrokeCollisionCleanupSystems.h"
#include "gameplay/simulation/inputs/ECSInputCleanupSystem.h"
#include "gameplay/simulation/inputs/TimeoutInputSystems.h"
#include "gameplay/simulation/stamina/ECSStaminaRecoverSystem.h"
#include "gameplay/sync/server/ECSBotAfterStrokeSystem.h"
#include "gameplay/sync/server/ECSInputAckSystem.h"
#include "gameplay/sync/server/ECSInputServerSystem.h"
#include "gameplay/sync/server/ECSLatencyCheckSystem.h"
#include "gameplay/sync/server/ECSServerInputHandlerSystem.h"
#include "gameplay/sync/server/ECSServerSimulationSystem.h"
#include "gameplay/sync/server/GameStatePushSystems.h"
#include "gameplay/sync/server/ServerSimulationGroups.h"
#include "gameplay/sync/server/StatePushSystems.h"
#include "gameplay/sync/server/StrokeDelaySystems.h"
#include "gameplay/sync/server/VirtualSimulationSystems.h"

namespace Gameplay {

ECSServerFixedUpdateSystems::ECSServerFixedUpdateSystems(const ServerWorld& world, RowSystems& handedIn)
    : RootSystems("Server Fixed Systems", handedIn) {
    auto& [config, session, contexts, lookAhead, time, overrideStats, matchId, region, tourId] = world;
    GameContext& game = contexts.game();
    GameStateContext& gameState = contexts.gameState();
    InputContext& input = contexts.input();
    RemoteStateContext& remoteState = contexts.remoteState();
    TimeoutContext& timeout = contexts.timeout();

    // Collect the inputs of players and bots, and approve or reject them.
    AddRow<ECSSpectatorJoinSystem>(session, game);
    AddRow<ECSServerCheatsHandlerSystem>(game, gameState, session, overrideStats);
    AddRow<ECSServerInputHandlerSystem>(session, input, game, gameState, time, matchId);
    AddRow<ECSBotAfterStrokeSystem>(game, input, gameState);
    AddRow("ECSBotPreInputSystems");
    AddRow<ECSNoStrokeCreateOnTimeoutSystem>(game, timeout, input);
    AddRow<ECSReceivePositionCreateOnTimeoutSystem>(game, timeout, input);
    AddRow<ECSInputServerSystem>(config, input, game, timeout, gameState, region, tourId);
    AddRow<ECSLatencyCheckSystem>(session, game, timeout, input, config);
    AddRow<ECSStrokeCollisionHolderCleanupSystem>(game);
    AddRow<ECSBallVirtualSimulationSystem>(game, gameState, input, remoteState, config);
    AddRow<ECSPlayerVirtualSimulationSystem>(config, game, input, remoteState);
    AddRow<ECSGameStatePreResyncSystem>(input, remoteState);

    // Advance the match's clock, then simulate each player up to the ticks of their inputs.
    AddRow<ECSServerClockSystem>(game, gameState);
    AddRow<ECSFixedTimerSystems>(contexts);
    AddRow<ECSServerSimulationSystem>(std::make_unique<ECSServerSimulationSystems>(config, contexts, lookAhead), game,
                                      input, timeout);

    AddRow<ECSPlayerTimeoutSystems>(config, contexts);
    AddRow<ECSGameStateFlowSystems>(config, contexts);
    AddRow<ECSStaminaRecoverSystem>(config, game, gameState);
    AddRow<ECSStringsEffectResetSystem>(game, gameState);

    // Send the results of this step to the clients.
    AddRow<ECSInputAckSystem>(game, input, remoteState);
    AddRow<ECSRemoveDelayStrokeToleranceSystem>(input, game);
    AddRow<ECSGameStateWatcherSystem>(game, remoteState, gameState);
    AddRow<ECSTimeoutHealthSystem>(game, gameState, timeout);
    AddRow<ECSResyncSystems>(session, contexts);
    AddRow<ECSStartGameSerializerSystem>(session, gameState);
    AddRow<ECSServerSerializerSystems>(session, contexts);
    AddRow<ECSMatchEndServerSystem>(session, game, gameState, contexts.history(), timeout);
    AddRow<ECSReplayMatchEndServerSystem>(session, gameState);
    AddRow<ECSInputCleanupSystem>(input);
    AddRow<ECSStateCleanupSystem>(remoteState);
}

}  // namespace Gameplay
