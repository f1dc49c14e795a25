/*
 * Registers the behaviour types of the court with an engine's object templates, so that one call
 * prepares the whole set. CourtTemplates gets the registry that belongs to the engine, leaves
 * early if a marker type is already in it, and otherwise adds the types list by list. All lists go
 * into the same registry, so the folder headings only sort the source. The includes supply the
 * class definitions that the lists name as template arguments.
 */
#include "gameplay/court/CourtTemplates.h"

#include "gameplay/court/aim/OutOfBoundsShade.h"
#include "gameplay/court/aim/RandomPolarNetVisualController.h"
#include "gameplay/court/aim/TrajectoryVisualController.h"
#include "gameplay/court/ball/BallVisualController.h"
#include "gameplay/court/ball/LiesOnGround.h"
#include "gameplay/court/ball/effects/BallEffects.h"
#include "gameplay/court/ball/marks/BallShadeController.h"
#include "gameplay/court/ball/physics/BallPhysicsController.h"
#include "gameplay/court/ball/physics/BallonGravityController.h"
#include "gameplay/court/cameras/BullseyeCamera.h"
#include "gameplay/court/cameras/FollowCamera.h"
#include "gameplay/court/cameras/GameCamera.h"
#include "gameplay/court/cameras/OfficialReviewCameraController.h"
#include "gameplay/court/cameras/StandCut.h"
#include "gameplay/court/cameras/alternate/AlternateCamera.h"
#include "gameplay/court/cameras/shots/LensControllers.h"
#include "gameplay/court/characters/LowStaminaVisualController.h"
#include "gameplay/court/characters/animation/RunSmoke.h"
#include "gameplay/court/characters/cinematic/CharacterMatchmakingCinematicController.h"
#include "gameplay/court/characters/racket/LunarNewYearGoldEffect.h"
#include "gameplay/court/characters/racket/RacketVfxCustomization.h"
#include "gameplay/court/characters/racket/RacquetCustomizationController.h"
#include "gameplay/court/ghosts/GhostEffectDataAsset.h"
#include "gameplay/court/net/NetHitController.h"
#include "gameplay/court/net/NetProjectionMeshController.h"
#include "gameplay/court/net/NetVisualController.h"
#include "gameplay/court/surroundings/BallMachineController.h"
#include "gameplay/court/surroundings/CountdownTimerController.h"
#include "gameplay/court/surroundings/CourtLinesVisualController.h"
#include "gameplay/court/surroundings/ExclamationMark.h"
#include "gameplay/court/surroundings/FPSLogger.h"
#include "gameplay/court/surroundings/FakeMovementInputVisualController.h"
#include "gameplay/court/surroundings/ManualOcclusionController.h"
#include "gameplay/court/surroundings/MaterialScrollerController.h"
#include "gameplay/court/surroundings/MessageVFX.h"
#include "gameplay/court/surroundings/QualityLODController.h"
#include "gameplay/court/surroundings/SceneSounds.h"
#include "gameplay/court/surroundings/SimpleRotatorController.h"
#include "gameplay/court/targets/bullseye/BullseyeTargetController.h"
#include "gameplay/court/targets/bullseye/BullseyeTargetFeedbackController.h"
#include "gameplay/court/targets/bullseye/BullseyeTargetMsgController.h"
#include "gameplay/court/targets/GroundTargetVisualController.h"
#include "gameplay/court/targets/TargetHitVisualController.h"
#include "gameplay/court/touch/InputSpeedMeterController.h"
#include "gameplay/court/touch/MovementInputFeedbackVisualController.h"
#include "gameplay/court/touch/MovementLineVisualController.h"
#include "gameplay/court/touch/SwipeController.h"
#include "gameplay/court/touch/SwipeLineTrail.h"
#include "gameplay/court/touch/SwipeTrailLineColor.h"
#include "scene/arenas/GroundBackground.h"
#include "scene/arenas/TourUnlockManager.h"
#include "scene/effects/BloomDual.h"
#include "scene/effects/EffectsOfBestQuality.h"
#include "ui/framework/views/Framework.h"

namespace Gameplay {

// Returns the same templates whether this call fills them or finds them filled, so callers can use
// it each time they need the registry and don't have to track whether it's ready. A new behaviour
// type has to be added to one of the lists by hand, with a header that declares it.
Platform::ObjectTemplates& CourtTemplates(Platform::Engine& engine) {
    auto& templates = Platform::ObjectTemplates::Of(engine);
    // This has to be a reference, because the types added through it must end up in the templates
    // that the function returns.
    Platform::BehaviourTypes& types = templates.types;
    // One name stands for the whole set. BillboardController is added in the surroundings list
    // below, so it must stay in a list here, and a change to its registered name must be made in
    // this string too. If it were registered separately beforehand, this test would skip all the
    // other types. Until that list has run, a nested call wouldn't stop here either.
    if (types.Find("BillboardController")) return templates;
    // The result isn't used, because the call is made for its effect. It comes after the early
    // return, so it runs only when the lists below are about to be added.
    Marrowvale::UI::Framework::Of(engine).Views();  // names the widgets of its room
    // aim/, net/
    types.Add<NetHitController, NetProjectionMeshController, NetVisualController, OutOfBoundsShade, RandomPolarNetVisualController, TrajectoryVisualController>();
    // ball/
    types.Add<BallBlobShadow, BallGlowVisualController, BallHitSplashVisualController, BallPhysicsController, BallShadeController,
              BallSpeedVisualController, BallVisualController, BallonGravityController, LiesOnGround, TrailGroupController, TrailVisualController>();
    // arena/
    types.Add<Arenas::GroundBackground, Arenas::TourUnlockManager>();
    // cameras/
    types.Add<BloomDual, EffectsOfBestQuality>();
    // Some of these types, such as VirtualCamera and CameraAngleController, have no include with
    // their own name above and come in through another header. Check these lists before you remove
    // an include that seems unused.
    types.Add<AlternateCamera, BullseyeCamera, CameraAngleController, CameraDepthController, CameraFollowCentralizer,
              CameraFollowPositionController, CameraHeightController, CameraNearPlaneController, CameraWinnerBallFollow,
              FollowCamera, GameCamera, OfficialReviewCameraController, StandCut, UIBlurCamera, VirtualCamera,
              VirtualCameraTargetGroup, WideWindowController>();
    // characters/
    types.Add<CharacterMatchmakingCinematicController, LunarNewYearGoldEffect, Metagame::LowStaminaVisualController, RacketVfxCustomization,
              RacquetCustomizationController, ScreenComposer, SmokeRunVisualController>();
    // ghosts/
    types.Add<GhostEffectDataAsset>();
    // surroundings/
    types.Add<BallMachineController, BillboardController, CountdownTimerController,
              CourtLinesVisualController, ExclamationMarkController, ExclamationVisualController, FPSLogger,
              FakeMovementInputVisualController, FollowPosition, FollowTransformPosition,
              ManualOcclusionController, MaterialScrollerController, QualityLODController, RefereeMessageVFX,
              SimpleRotatorController, StrokeTypeIndicatorVFX>();
    // A heading can have more than one Add call, since each call adds to the same registry.
    // Neither of these two types has an include with its own name.
    types.Add<GameplaySoundController, PlaySoundWhenUnhidesController>();
    // targets/
    types.Add<BullseyeTargetController, BullseyeTargetFeedbackController, BullseyeTargetMsgController,
              GroundTargetVisualController, TargetHitVisualController>();
    // touch/
    types.Add<InputSpeedMeterController, MovementInputFeedbackVisualController, MovementLineVisualController,
              ScoreColorCodeController, SwipeController, SwipeLineTrail, SwipeTrailLineColor>();
    // Both return paths give a reference to the engine's own templates, so changes that a caller
    // makes to them are seen by later callers with the same engine.
    return templates;
}

}  // namespace Gameplay
