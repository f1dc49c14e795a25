#include "gameplay/worlds/ClientRoots.h"

#include "gameplay/rules/clocks/EntityClockSystems.h"
#include "gameplay/rules/rally/StrokeCounterSystems.h"
#include "gameplay/rules/score/DeuceCounterSystems.h"
#include "gameplay/rules/score/ECSStringsEffectResetSystem.h"
#include "gameplay/rules/timers/FixedTimerSystems.h"
#include "gameplay/rules/timers/FrameTimerSystems.h"
#include "gameplay/simulation/ECSSimulationSystems.h"
#include "gameplay/simulation/aim/SwipeAimSystems.h"
#include "gameplay/simulation/ball/StrokeCollisionCleanupSystems.h"
#include "gameplay/simulation/inputs/ECSInputCleanupSystem.h"
#include "gameplay/simulation/inputs/StrokeInputTimeoutSystems.h"
#include "gameplay/simulation/inputs/SwipeCaptureSystems.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "gameplay/sync/client/ClientHistorySystems.h"
#include "gameplay/sync/client/ECSClientReconciliationSystems.h"
#include "gameplay/sync/client/ECSInputSerializerSystem.h"
#include "gameplay/sync/client/LocalGameStateSystems.h"
#include "gameplay/sync/client/ReconciliationSystems.h"
#include "gameplay/sync/server/StatePushSystems.h"
#include "gameplay/sync/server/StrokeDelaySystems.h"
#include "gameplay/sync/state/ECSPlayerHistoryKeeperSystem.h"
#include "gameplay/worlds/ECSRegularMatchVisualSystems.h"
#include "gameplay/worlds/LateDestroySystems.h"

namespace Gameplay {

ECSClientFixedUpdateSystems::ECSClientFixedUpdateSystems(const ClientWorld& world, RowSystems& handedIn)
    : RootSystems("Client Fixed Systems", handedIn) {
    Contexts& contexts = world.contexts;
    GameContext& game = contexts.game();
    GameStateContext& gameState = contexts.gameState();

    // Apply the match server's states before the clocks advance.
    AddRow<ECSClientReconciliationSystems>(world.client, world.config, contexts, world.lookAhead, world.waitTimer);
    AddRow<ECSStrokeCounterSystems>(contexts);
    AddRow<ECSDeuceCounterSystems>(contexts);
    AddRow("ECSEarlyFixedSoundRequestSystems");
    AddRow<ECSClientGameStateSystems>(contexts);

    AddRow<ECSEnableClockableSystem>(game, gameState);
    AddRow<ECSClockSystem>(game, gameState);
    AddRow<ECSFixedTimerSystems>(contexts);
    AddRow<ECSStrokeInputTimeoutCreateSystem>(world.config.Parameters, game);
    AddRow("ECSPlayerInputSystems");
    AddRow<ECSStrokeCollisionHolderCleanupSystem>(game);
    AddRow("ECSThrowAnimationCleanupSystem");
    AddRow("ECSAnalyticsSystems");
    AddRow("ECSEmojiVisualSystem");
    AddRow("ECSBallStrokeContactVisualSystem");
    AddRow("ECSBallStrokeCollisionVisualTrailSystem");
    AddRow("ECSInputSpeedMeterSystems");
    AddRow("ECSStrokeSpeedSystem");
    AddRow("ECSStrokeTypeIndicatorSystem");
    AddRow("ECSLagIconVisualSystems");
    AddRow("ECSBallWarpResetSystem");
    AddRow("ECSPlayerVisualInputPositionSystem");
    AddRow("ECSPlayerVisualFakePositionInputSystem");
    AddRow("ECSStringBuffsVisualSystem");
    AddRow("ECSTrajectoryTargetFixedFrameSystems");
    AddRow("ECSSwipeColorToTrajectorySystem");
    AddRow("ECSTrajectoryDrawSystem");
    AddRow("ECSSwipeVisualSystems");
    AddRow("ECSGameHintsVisualSystem");
    AddRow("ECSTapToMoveHintVisualSystem");
    AddRow("ECSCameraShakeSystem");
    AddRow("ECSSwipeHapticFeedbackSystem");
    AddRow("ECSTouchFeedbackVisibilitySystem");
    AddRow<ECSStringsEffectResetSystem>(game, gameState);
    AddRow<ECSSimulationSystems>(world.config, contexts, world.lookAhead);

    // Store this step in the history before sending its inputs.
    AddRow<ECSLocalBallSystem>(game);
    AddRow<ECSPlayerHistoryKeeperSystem>(game);
    AddRow<ECSClientHistoryWriterSystems>(contexts);
    AddRow<ECSInputSerializerSystem>(world.client, game, contexts.input());
    AddRow("ECSBallEstimateStrokeContactSystem");
    AddRow("ECSBallEstimateStrokeContactResetSystem");
    AddRow("ECSBallWarpParametricTimeSystem");
    AddRow("ECSBallShadeSystem");
    AddRow("ECSBallPhysicsVisualSystems");
    AddRow("ECSCharacterVisualAnimationSystems");
    AddRow<ECSRegularMatchVisualSystems>(handedIn);
    AddRow<ECSRemoveDelayStrokeToleranceSystem>(contexts.input(), game);
    AddRow("ECSFixedSoundRequestSystems");
    AddRow("ECSDebugHUDSystem");

    AddRow<ECSAimCleanupSystem>(game, contexts.input());
    AddRow<ECSStrokeInputTimeoutCleanupSystem>(game);
    AddRow<ECSSwipeCleanupSystem>(game, contexts.input());
    AddRow<ECSInputCleanupSystem>(contexts.input());
    AddRow<ECSStateCleanupSystem>(contexts.remoteState());
    AddRow<ECSFixedLateDestroySystem>(game);
    AddRow<ECSDisableClockableSystem>(game, gameState);
}

ECSClientUpdateSystems::ECSClientUpdateSystems(const Platform::Time& time, Contexts& contexts, RowSystems& handedIn)
    : RootSystems("Client Systems", handedIn) {
    GameContext& game = contexts.game();
    AddRow<ECSTimerSystems>(time, contexts);
    AddRow<ECSNonFixedClockSystem>(time, game, contexts.gameState());
    AddRow("ECSSwipeVisualSystem");
    AddRow("ECSSwipeColorVisualSystem");
    AddRow("ECSPlayerOrientationVisualSystem");
    AddRow("ECSPlayerMovementVisualSystem");
    AddRow("ECSCharacterAnimationTimeSystem");
    AddRow("ECSBallVisualSystems");
    AddRow("ECSRemotePlayerTrajectoryTargetVisualPositionSystem");
    AddRow("ECSLocalPlayerTrajectoryTargetVisualFeetPositionSystem");
    AddRow("ECSLocalPlayerTrajectoryTargetNetAimingVisualSizeSystem");
    AddRow("ECSLocalPlayerTrajectoryTargetNetPendingStrokeVisualSizeSystem");
    AddRow("ECSExclamationMarkPositionSystem");
    AddRow("ECSServiceIndicatorVisualSystem");
    AddRow("ECSCameraServingSideSystem");
    AddRow("ECSTeleportCameraSystem");
    AddRow("ECSCameraSystem");
    AddRow("ECSCameraFrameBallSystem");
    AddRow("ECSAlternateCameraSystem");
    AddRow("ECSStaminaVisualSystem");
    AddRow("ECSSpeedVisualSystem");
    AddRow("ECSLowStaminaVisualSystem");
    AddRow("ECSAudienceRequestSystems");
    AddRow("ECSAudienceAnimationSystem");
    AddRow("ECSFollowPlayerVisualSystem");
    AddRow("ECSSoundRequestSystems");
    AddRow("ECSPracticeStrokeCleanupSystem");
    AddRow("ECSPracticeStrokeCreateSystem");
    AddRow("ECSServeAreaVisualSystems");
    // Play the sounds before destroying the entities that requested them.
    AddRow("ECSSoundOutputSystem");
    AddRow("ECSCrowdSoundsTimeoutSystem");
    AddRow<ECSLateDestroySystem>(game);
}

ECSClientLateUpdateSystems::ECSClientLateUpdateSystems(RowSystems& handedIn) : RootSystems({}, handedIn) {
    AddRow("ECSBallMovementVisualSystem");
    AddRow("ECSCharacterIKSystem");
}

ECSClientLateUpdatePostCameraSystems::ECSClientLateUpdatePostCameraSystems(RowSystems& handedIn)
    : RootSystems({}, handedIn) {
    AddRow("InputSpeedMeterPositionAndScaleSystem");
    AddRow("ECSLagIconPositionAndScaleSystem");
}

}  // namespace Gameplay
