#include "court/presentation/CourtTemplates.h"

#include "court/presentation/aim/OutOfBoundsShade.h"
#include "court/presentation/aim/RandomPolarNetVisualController.h"
#include "court/presentation/aim/TrajectoryVisualController.h"
#include "court/presentation/ball/BallVisualController.h"
#include "court/presentation/ball/StaysAboveGround.h"
#include "court/presentation/ball/effects/BallEffects.h"
#include "court/presentation/ball/marks/BallShadeController.h"
#include "court/presentation/ball/physics/BallPhysicsController.h"
#include "court/presentation/ball/physics/BallonGravityController.h"
#include "court/presentation/cameras/BullseyeCamera.h"
#include "court/presentation/cameras/FollowCamera.h"
#include "court/presentation/cameras/GameCamera.h"
#include "court/presentation/cameras/MatchOpening.h"
#include "court/presentation/cameras/OfficialReviewCameraController.h"
#include "court/presentation/cameras/StandClipping.h"
#include "court/presentation/cameras/alternate/AlternateCamera.h"
#include "court/presentation/cameras/shots/LensControllers.h"
#include "court/presentation/characters/LowStaminaVisualController.h"
#include "court/presentation/characters/animation/RunSmokeSystems.h"
#include "court/presentation/characters/cinematic/CharacterMatchmakingCinematicController.h"
#include "court/presentation/characters/racket/LunarNewYearGoldEffect.h"
#include "court/presentation/characters/racket/RacketVfxCustomization.h"
#include "court/presentation/characters/racket/RacquetCustomizationController.h"
#include "court/presentation/characters/racket/StringLook.h"
#include "court/presentation/ghosts/GhostEffectDataAsset.h"
#include "court/presentation/net/NetHitController.h"
#include "court/presentation/net/NetProjectionMeshController.h"
#include "court/presentation/net/NetVisualController.h"
#include "court/presentation/surroundings/BallMachineController.h"
#include "court/presentation/surroundings/CountdownTimerController.h"
#include "court/presentation/surroundings/CourtLinesVisualController.h"
#include "court/presentation/surroundings/ExclamationMark.h"
#include "court/presentation/surroundings/FPSLogger.h"
#include "court/presentation/surroundings/FakeMovementInputVisualController.h"
#include "court/presentation/surroundings/ManualOcclusionController.h"
#include "court/presentation/surroundings/MaterialScrollerController.h"
#include "court/presentation/surroundings/MessageVFX.h"
#include "court/presentation/surroundings/QualityLODController.h"
#include "court/presentation/surroundings/SceneSounds.h"
#include "court/presentation/surroundings/SimpleRotatorController.h"
#include "court/presentation/targets/GroundTargetVisualController.h"
#include "court/presentation/targets/TargetHitVisualController.h"
#include "court/presentation/targets/bullseye/BullseyeTargetController.h"
#include "court/presentation/targets/bullseye/BullseyeTargetFeedbackController.h"
#include "court/presentation/targets/bullseye/BullseyeTargetMsgController.h"
#include "court/presentation/touch/InputSpeedMeterController.h"
#include "court/presentation/touch/MovementInputFeedbackVisualController.h"
#include "court/presentation/touch/MovementLineVisualController.h"
#include "court/presentation/touch/SwipeController.h"
#include "court/presentation/touch/SwipeLineTrail.h"
#include "court/presentation/touch/SwipeTrailLineColor.h"
#include "scene/arenas/GroundBackground.h"
#include "scene/arenas/TourUnlockManager.h"
#include "scene/effects/BloomDual.h"
#include "scene/effects/EffectsOfBestQuality.h"
#include "ui/views/Framework.h"

namespace Gameplay {

Platform::ObjectTemplates& CourtTemplates(Platform::Engine& engine) {
    auto& templates = Platform::ObjectTemplates::Of(engine);
    Platform::BehaviourTypes& types = templates.types;
    if (types.Find("BillboardController")) return templates;
    Marrowvale::UI::Framework::Of(engine).Views();  // registers the UI's widgets
    // Behaviours in aim/ and net/
    types.Add<NetHitController, NetProjectionMeshController, NetVisualController, OutOfBoundsShade,
              RandomPolarNetVisualController, TrajectoryVisualController>();
    // Behaviours in ball/
    types.Add<BallBlobShadow, BallGlowVisualController, BallHitSplashVisualController, BallPhysicsController,
              BallShadeController, BallSpeedVisualController, BallVisualController, BallonGravityController,
              StrokeImpact, StaysAboveGround, TrailGroupController, TrailVisualController>();
    // Behaviours in scene/arenas/
    types.Add<Arenas::GroundBackground, Arenas::TourUnlockManager>();
    // Behaviours in scene/effects/ and cameras/
    types.Add<BloomDual, EffectsOfBestQuality>();
    types.Add<AlternateCamera, BullseyeCamera, CameraAngleController, CameraDepthController, CameraFollowCentralizer,
              CameraFollowPositionController, CameraHeightController, CameraNearPlaneController, CameraWinnerBallFollow,
              FollowCamera, GameCamera, MatchOpening, OfficialReviewCameraController, PlayerInView, StandClipping,
              UIBlurCamera, VirtualCamera, VirtualCameraTargetGroup, WideWindowController, WinnerCloseUp>();
    // Behaviours in characters/
    types.Add<CharacterMatchmakingCinematicController, LunarNewYearGoldEffect, Metagame::LowStaminaVisualController,
              RacketVfxCustomization, RacquetCustomizationController, ScreenComposer, SmokeRunVisualController,
              StringLook>();
    // Behaviours in ghosts/
    types.Add<GhostEffectDataAsset>();
    // Behaviours in surroundings/
    types.Add<BallMachineController, BillboardController, CountdownTimerController, CourtLinesVisualController,
              ExclamationMarkController, ExclamationVisualController, FPSLogger, FakeMovementInputVisualController,
              FollowPosition, FollowTransformPosition, ManualOcclusionController, MaterialScrollerController,
              QualityLODController, RefereeMessageVFX, SimpleRotatorController, StrokeTypeIndicatorVFX>();
    types.Add<GameplaySoundController, PlaySoundWhenUnhidesController>();
    // Behaviours in targets/
    types.Add<BullseyeTargetController, BullseyeTargetFeedbackController, BullseyeTargetMsgController,
              GroundTargetVisualController, TargetHitVisualController>();
    // Behaviours in touch/
    types.Add<InputSpeedMeterController, MovementInputFeedbackVisualController, MovementLineVisualController,
              ScoreColorCodeController, SwipeController, SwipeLineTrail, SwipeTrailLineColor>();
    return templates;
}

}  // namespace Gameplay
