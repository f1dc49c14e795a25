#include "gameplay/worlds/PracticeRoots.h"

#include "gameplay/rules/clocks/EntityClockSystems.h"
#include "gameplay/rules/timers/FixedTimerSystems.h"
#include "gameplay/simulation/ECSSimulationSystems.h"
#include "gameplay/simulation/aim/SwipeAimSystems.h"
#include "gameplay/simulation/ball/ECSBallSimulationSystems.h"
#include "gameplay/simulation/ball/StrokeCollisionCleanupSystems.h"
#include "gameplay/simulation/bullseye/BullseyeGameFlowSystems.h"
#include "gameplay/simulation/bullseye/BullseyeMachineSystems.h"
#include "gameplay/simulation/bullseye/BullseyeResultSystems.h"
#include "gameplay/simulation/bullseye/ECSBullseyeInboundsUpdateSystem.h"
#include "gameplay/simulation/inputs/ECSInputCleanupSystem.h"
#include "gameplay/simulation/inputs/StrokeInputTimeoutSystems.h"
#include "gameplay/simulation/inputs/SwipeCaptureSystems.h"
#include "gameplay/simulation/movement/ECSPlayerMovementSystems.h"
#include "gameplay/simulation/movement/LockedMovementTimeoutSystems.h"
#include "gameplay/simulation/receive/ECSReceivePositionSystem.h"
#include "gameplay/simulation/stroking/ECSPlayerRolesChangeSystem.h"
#include "gameplay/simulation/stroking/ECSPlayerServingMissSystem.h"
#include "gameplay/simulation/stroking/ECSPlayerStrokeFailSystem.h"
#include "gameplay/simulation/stroking/ECSStrokingStateSystem.h"
#include "gameplay/simulation/stroking/StrokeMomentSystems.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "gameplay/sync/client/ReconciliationSystems.h"
#include "gameplay/sync/server/StatePushSystems.h"
#include "gameplay/worlds/LateDestroySystems.h"

namespace Gameplay {

ECSPracticeFixedUpdateSystems::ECSPracticeFixedUpdateSystems(const GameConfig& config, Contexts& contexts,
                                                             ReceiveStrategyWrapper& lookAhead, RowSystems& handedIn)
    : RootSystems("Practice Fixed Systems", handedIn) {
    GameContext& game = contexts.game();
    GameStateContext& gameState = contexts.gameState();
    InputContext& input = contexts.input();
    TimeoutContext& timeout = contexts.timeout();
    AddRow("ECSEarlyFixedSoundRequestSystems");
    AddRow<ECSEnableClockableSystem>(game, gameState);
    AddRow<ECSClockSystem>(game, gameState);
    AddRow<ECSFixedTimerSystems>(contexts);
    AddRow<ECSStrokeInputTimeoutCreateSystem>(config.Parameters, game);
    AddRow("ECSPlayerInputSystems");
    AddRow<ECSStrokeCollisionHolderCleanupSystem>(game);
    AddRow("ECSThrowAnimationCleanupSystem");
    AddRow("ECSBallStrokeContactVisualSystem");
    AddRow("ECSBallStrokeCollisionVisualTrailSystem");
    AddRow("ECSInputSpeedMeterSystems");
    AddRow("ECSPlayerVisualInputPositionSystem");
    AddRow("ECSPlayerVisualFakePositionInputSystem");
    AddRow("ECSTrajectoryTargetFixedFrameSystems");
    AddRow("ECSSwipeColorToTrajectorySystem");
    AddRow("ECSTrajectoryDrawSystem");
    AddRow("ECSSwipeVisualSystems");
    AddRow("ECSSwipeHapticFeedbackSystem");
    AddRow("ECSTouchFeedbackVisibilitySystem");
    AddRow("ECSSequenceSystems");
    AddRow("ECSPracticeHitBallWatcherSystem");
    AddRow("ECSPracticeSystems");
    AddRow("ECSGameplayShortLivedMessageShowSystem");
    AddRow("ECSGameplayShortLivedMessageRequestCleanupSystem");
    AddRow<ECSPracticeSimulationSystems>(config, contexts, lookAhead);
    AddRow("ECSBallMachineSystems");
    AddRow<ECSLocalBallSystem>(game);
    AddRow<ECSLockedMovementTimeoutCreateSystem>(config, game, input, timeout);
    AddRow<ECSLockedMovementRemoveSystem>(game, input, timeout);
    AddRow("ECSPracticeBallWarpParametricTimeSystem");
    AddRow("ECSBallShadeSystem");
    AddRow("ECSBallPhysicsVisualSystems");
    AddRow("ECSCharacterVisualAnimationSystems");
    AddRow("ECSRefereeMessageSystem");
    AddRow("ECSRefereeOfficialReviewMessageSystem");
    AddRow("ECSFixedSoundRequestSystems");
    AddRow<ECSAimCleanupSystem>(game, input);
    AddRow<ECSStrokeInputTimeoutCleanupSystem>(game);
    AddRow<ECSSwipeCleanupSystem>(game, input);
    AddRow<ECSInputCleanupSystem>(input);
    AddRow<ECSStateCleanupSystem>(contexts.remoteState());
    AddRow<ECSFixedLateDestroySystem>(game);
    AddRow<ECSDisableClockableSystem>(game, gameState);
}

ECSBullseyeClientFixedUpdateSystems::ECSBullseyeClientFixedUpdateSystems(const GameConfig& config, Contexts& contexts,
                                                                         ReceiveStrategyWrapper& lookAhead,
                                                                         RowSystems& handedIn)
    : RootSystems("Bullseye Client Fixed Systems", handedIn) {
    GameContext& game = contexts.game();
    GameStateContext& gameState = contexts.gameState();
    InputContext& input = contexts.input();
    TimeoutContext& timeout = contexts.timeout();
    AddRow("ECSEarlyFixedSoundRequestSystems");
    AddRow<ECSEnableClockableSystem>(game, gameState);
    AddRow<ECSClockSystem>(game, gameState);
    AddRow<ECSFixedTimerSystems>(contexts);
    AddRow<ECSStrokeInputTimeoutCreateSystem>(config.Parameters, game);
    AddRow("ECSPlayerInputSystems");
    AddRow<ECSStrokeCollisionHolderCleanupSystem>(game);
    AddRow("ECSThrowAnimationCleanupSystem");
    AddRow("ECSBallStrokeContactVisualSystem");
    AddRow("ECSBallStrokeCollisionVisualTrailSystem");
    AddRow("ECSTrajectoryTargetFixedFrameSystems");
    AddRow("ECSSwipeColorToTrajectorySystem");
    AddRow("ECSTrajectoryDrawSystem");
    AddRow("ECSSwipeVisualSystems");
    AddRow("ECSSwipeHapticFeedbackSystem");
    AddRow("ECSTouchFeedbackVisibilitySystem");
    AddRow<ECSBullseyeInboundsUpdateSystem>(game, gameState);
    AddRow("ECSBullseyeClientStateSystem");
    AddRow<ECSBullseyeNoStrokeHitResultSystem>(game, gameState, input);
    AddRow<ECSBullseyeBallHitResultSystem>(game, gameState);
    AddRow("ECSBullseyeClientGameIntroSystem");
    AddRow("ECSBullseyeClientGameStartingSystem");
    AddRow<ECSBullseyeRoundPrepareSystem>(game, gameState);
    AddRow("ECSBullseyeClientRoundStartingSystem");
    AddRow("ECSBullseyeClientRoundRunningSystem");
    AddRow("ECSBullseyeRoundEndingSystem");
    AddRow("ECSBullseyeGameEndingSystem");
    AddRow("ECSBullseyeClientDisconnectedSystem");
    AddRow("ECSBullseyeClientInputSystem");
    AddRow("ECSBullseyeMachineAnim");
    AddRow<ECSBullseyeMachineDisconnectedSystem>(game);
    AddRow<ECSBullseyeMachineShotSystem>(config.Parameters, contexts);
    AddRow("ECSBullseyeSlowdownStartSystem");
    AddRow("ECSBullseyeSlowdownEndSystem");
    AddRow("ECSBullseyeHUDUpdateSystem");
    AddRow<ECSPlayerStrokeSeedSystem>(game);
    AddRow<ECSPlayerStrokeCollisionSystem>(game);
    AddRow<ECSPlayerStrokeFailSystem>(config.Parameters, game);
    AddRow<ECSReceivePositionSystem>(game, input, gameState, lookAhead);
    AddRow<ECSStrokingStateSystem>(config, game, input);
    AddRow<ECSPlayerMovementSystems>(config, contexts);
    AddRow<ECSPlayerRolesChangeSystem>(config, game, input, timeout);
    AddRow<ECSPlayerServingMissSystem>(game);
    AddRow<ECSBallSimulationSystems>(contexts, config);
    AddRow<ECSLockedMovementTimeoutCreateSystem>(config, game, input, timeout);
    AddRow<ECSLockedMovementRemoveSystem>(game, input, timeout);
    AddRow("ECSPracticeBallWarpParametricTimeSystem");
    AddRow("ECSBallShadeSystem");
    AddRow("ECSBallPhysicsVisualSystems");
    AddRow("ECSCharacterVisualAnimationSystems");
    AddRow("ECSFixedSoundRequestSystems");
    AddRow<ECSAimCleanupSystem>(game, input);
    AddRow<ECSStrokeInputTimeoutCleanupSystem>(game);
    AddRow<ECSSwipeCleanupSystem>(game, input);
    AddRow<ECSInputCleanupSystem>(input);
    AddRow<ECSStateCleanupSystem>(contexts.remoteState());
    AddRow<ECSFixedLateDestroySystem>(game);
    AddRow<ECSDisableClockableSystem>(game, gameState);
}

ECSBullseyeServerFixedUpdateSystems::ECSBullseyeServerFixedUpdateSystems(const GameConfig& config, Contexts& contexts,
                                                                         ReceiveStrategyWrapper& lookAhead,
                                                                         RowSystems& handedIn)
    : RootSystems("Bullseye Server Fixed Systems", handedIn) {
    GameContext& game = contexts.game();
    GameStateContext& gameState = contexts.gameState();
    InputContext& input = contexts.input();
    TimeoutContext& timeout = contexts.timeout();
    AddRow("ECSEarlyFixedSoundRequestSystems");
    AddRow<ECSEnableClockableSystem>(game, gameState);
    AddRow<ECSClockSystem>(game, gameState);
    AddRow<ECSFixedTimerSystems>(contexts);
    AddRow<ECSStrokeInputTimeoutCreateSystem>(config.Parameters, game);
    AddRow("ECSBullseyeServerInputSystem");
    AddRow<ECSStrokeCollisionHolderCleanupSystem>(game);
    AddRow<ECSBullseyeInboundsUpdateSystem>(game, gameState);
    AddRow("ECSBullseyeServerStateSystem");
    AddRow<ECSBullseyeNoStrokeHitResultSystem>(game, gameState, input);
    AddRow<ECSBullseyeBallHitResultSystem>(game, gameState);
    AddRow("ECSBullseyeServerRoundPrepareSystem");
    AddRow<ECSBullseyeRoundPrepareSystem>(game, gameState);
    AddRow("ECSBullseyeServerRoundStartingSystem");
    AddRow("ECSBullseyeServerRoundRunningSystem");
    AddRow("ECSBullseyeRoundEndingSystem");
    AddRow<ECSBullseyeGameEndingSystem>(game, gameState);
    AddRow("ECSBullseyeServerReadyMessageSystem");
    AddRow<ECSBullseyeMachineDisconnectedSystem>(game);
    AddRow<ECSBullseyeMachineShotSystem>(config.Parameters, contexts);
    AddRow<ECSPlayerStrokeCollisionSystem>(game);
    AddRow<ECSPlayerStrokeFailSystem>(config.Parameters, game);
    AddRow<ECSReceivePositionSystem>(game, input, gameState, lookAhead);
    AddRow<ECSStrokingStateSystem>(config, game, input);
    AddRow<ECSPlayerMovementSystems>(config, contexts);
    AddRow<ECSPlayerRolesChangeSystem>(config, game, input, timeout);
    AddRow<ECSPlayerServingMissSystem>(game);
    AddRow<ECSBallSimulationSystems>(contexts, config);
    AddRow<ECSLockedMovementTimeoutCreateSystem>(config, game, input, timeout);
    AddRow<ECSLockedMovementRemoveSystem>(game, input, timeout);
    AddRow("ECSPracticeBallWarpParametricTimeSystem");
    AddRow<ECSAimCleanupSystem>(game, input);
    AddRow<ECSStrokeInputTimeoutCleanupSystem>(game);
    AddRow<ECSSwipeCleanupSystem>(game, input);
    AddRow<ECSInputCleanupSystem>(input);
    AddRow<ECSStateCleanupSystem>(contexts.remoteState());
    AddRow<ECSFixedLateDestroySystem>(game);
    AddRow<ECSDisableClockableSystem>(game, gameState);
}

ECSBullseyeClientUpdateSystems::ECSBullseyeClientUpdateSystems(const Platform::Time& time, Contexts& contexts,
                                                               RowSystems& handedIn)
    : ECSClientUpdateSystems(time, contexts, handedIn) {
    AddRow("ECSBullseyeSlowdownUpdateSystem");
    AddRow("ECSBullseyeTargetAnimSystem");
    AddRow("ECSBullseyeTargetHitFeedbackSystem");
}

ECSBullseyeServerUpdateSystems::ECSBullseyeServerUpdateSystems(const Platform::Time& time, Contexts& contexts,
                                                               RowSystems& handedIn)
    : RootSystems("Bullseye Server Systems", handedIn) {
    AddRow<ECSNonFixedClockSystem>(time, contexts.game(), contexts.gameState());
}

}  // namespace Gameplay
