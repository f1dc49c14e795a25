/*
 * Makes the behaviours of a court known to an engine, so that they can be found by their names.
 * The one function fetches the object templates that belong to the engine, fills their registry of
 * types in batches and hands the same templates back. Whether an earlier call has done the work is
 * read from the registry itself, so there is no flag to keep and each engine is judged on its own.
 * The batches follow the folders roughly: effects from the scene folder stand beside the cameras.
 */
#include "gameplay/presentation/CourtTemplates.h"

#include "gameplay/presentation/aim/OutOfBoundsShade.h"
#include "gameplay/presentation/aim/RandomPolarNetVisualController.h"
#include "gameplay/presentation/aim/TrajectoryVisualController.h"
#include "gameplay/presentation/ball/BallVisualController.h"
#include "gameplay/presentation/ball/LiesOnGround.h"
#include "gameplay/presentation/ball/effects/BallEffects.h"
#include "gameplay/presentation/ball/marks/BallShadeController.h"
#include "gameplay/presentation/ball/physics/BallPhysicsController.h"
#include "gameplay/presentation/ball/physics/BallonGravityController.h"
#include "gameplay/presentation/cameras/BullseyeCamera.h"
#include "gameplay/presentation/cameras/FollowCamera.h"
#include "gameplay/presentation/cameras/GameCamera.h"
#include "gameplay/presentation/cameras/MatchOpening.h"
#include "gameplay/presentation/cameras/OfficialReviewCameraController.h"
#include "gameplay/presentation/cameras/StandCut.h"
#include "gameplay/presentation/cameras/alternate/AlternateCamera.h"
#include "gameplay/presentation/cameras/shots/LensControllers.h"
#include "gameplay/presentation/characters/LowStaminaVisualController.h"
#include "gameplay/presentation/characters/animation/RunSmokeSystems.h"
#include "gameplay/presentation/characters/cinematic/CharacterMatchmakingCinematicController.h"
#include "gameplay/presentation/characters/racket/LunarNewYearGoldEffect.h"
#include "gameplay/presentation/characters/racket/RacketVfxCustomization.h"
#include "gameplay/presentation/characters/racket/RacquetCustomizationController.h"
#include "gameplay/presentation/characters/racket/StringLook.h"
#include "gameplay/presentation/ghosts/GhostEffectDataAsset.h"
#include "gameplay/presentation/net/NetHitController.h"
#include "gameplay/presentation/net/NetProjectionMeshController.h"
#include "gameplay/presentation/net/NetVisualController.h"
#include "gameplay/presentation/surroundings/BallMachineController.h"
#include "gameplay/presentation/surroundings/CountdownTimerController.h"
#include "gameplay/presentation/surroundings/CourtLinesVisualController.h"
#include "gameplay/presentation/surroundings/ExclamationMark.h"
#include "gameplay/presentation/surroundings/FPSLogger.h"
#include "gameplay/presentation/surroundings/FakeMovementInputVisualController.h"
#include "gameplay/presentation/surroundings/ManualOcclusionController.h"
#include "gameplay/presentation/surroundings/MaterialScrollerController.h"
#include "gameplay/presentation/surroundings/MessageVFX.h"
#include "gameplay/presentation/surroundings/QualityLODController.h"
#include "gameplay/presentation/surroundings/SceneSounds.h"
#include "gameplay/presentation/surroundings/SimpleRotatorController.h"
#include "gameplay/presentation/targets/GroundTargetVisualController.h"
#include "gameplay/presentation/targets/TargetHitVisualController.h"
#include "gameplay/presentation/targets/bullseye/BullseyeTargetController.h"
#include "gameplay/presentation/targets/bullseye/BullseyeTargetFeedbackController.h"
#include "gameplay/presentation/targets/bullseye/BullseyeTargetMsgController.h"
#include "gameplay/presentation/touch/InputSpeedMeterController.h"
#include "gameplay/presentation/touch/MovementInputFeedbackVisualController.h"
#include "gameplay/presentation/touch/MovementLineVisualController.h"
#include "gameplay/presentation/touch/SwipeController.h"
#include "gameplay/presentation/touch/SwipeLineTrail.h"
#include "gameplay/presentation/touch/SwipeTrailLineColor.h"
#include "scene/arenas/GroundBackground.h"
#include "scene/arenas/TourUnlockManager.h"
#include "scene/effects/BloomDual.h"
#include "scene/effects/EffectsOfBestQuality.h"
#include "ui/framework/views/Framework.h"

namespace Gameplay {

// May be called again and again for the same engine: the first call fills the registry, later ones
// only look up one name and return. A new behaviour of the court has to be included above and put
// into one of the lists, or this function will not register it.
Platform::ObjectTemplates& CourtTemplates(Platform::Engine& engine) {
    auto& templates = Platform::ObjectTemplates::Of(engine);
    // Has to be a reference. The lists below are meant for the registry inside the templates, and
    // a copy would be gone at the end of the call.
    Platform::BehaviourTypes& types = templates.types;
    // One type stands for all of them. BillboardController is in the list for surroundings below
    // and has to stay in one of the lists: without it this test would fail each time, and every
    // call would register everything anew. For the same reason nobody else may register that name
    // on the engine beforehand, since all the lists would then be skipped.
    if (types.Find("BillboardController")) return templates;
    // Called for its effect alone, the result is dropped. As it stands after the test above, it
    // runs along with the lists and not on each call.
    Marrowvale::UI::Framework::Of(engine).Views();  // names the widgets of its room
    // aim/, net/
    types.Add<NetHitController, NetProjectionMeshController, NetVisualController, OutOfBoundsShade,
              RandomPolarNetVisualController, TrajectoryVisualController>();
    // ball/
    types.Add<BallBlobShadow, BallGlowVisualController, BallHitSplashVisualController, BallPhysicsController,
              BallShadeController, BallSpeedVisualController, BallVisualController, BallonGravityController,
              StrokeImpact, LiesOnGround, TrailGroupController, TrailVisualController>();
    // arena/
    types.Add<Arenas::GroundBackground, Arenas::TourUnlockManager>();
    // cameras/
    types.Add<BloomDual, EffectsOfBestQuality>();
    // Several of these types have no header of their own name above, because one header may
    // declare more than one behaviour. MessageVFX.h is such a case further down: it brings
    // RefereeMessageVFX and StrokeTypeIndicatorVFX. Both are listed, while their common base
    // MessageVFX is not, so only the two derived names are registered here.
    types.Add<AlternateCamera, BullseyeCamera, CameraAngleController, CameraDepthController, CameraFollowCentralizer,
              CameraFollowPositionController, CameraHeightController, CameraNearPlaneController, CameraWinnerBallFollow,
              FollowCamera, GameCamera, MatchOpening, OfficialReviewCameraController, PlayerInView, StandCut,
              UIBlurCamera, VirtualCamera, VirtualCameraTargetGroup, WideWindowController, WinnerCloseUp>();
    // characters/
    types.Add<CharacterMatchmakingCinematicController, LunarNewYearGoldEffect, Metagame::LowStaminaVisualController,
              RacketVfxCustomization, RacquetCustomizationController, ScreenComposer, SmokeRunVisualController,
              StringLook>();
    // ghosts/
    types.Add<GhostEffectDataAsset>();
    // surroundings/
    types.Add<BallMachineController, BillboardController, CountdownTimerController, CourtLinesVisualController,
              ExclamationMarkController, ExclamationVisualController, FPSLogger, FakeMovementInputVisualController,
              FollowPosition, FollowTransformPosition, ManualOcclusionController, MaterialScrollerController,
              QualityLODController, RefereeMessageVFX, SimpleRotatorController, StrokeTypeIndicatorVFX>();
    // A second batch for the surroundings, with what makes sounds. It goes into the same registry
    // as the one before, so the split only keeps the lists readable.
    types.Add<GameplaySoundController, PlaySoundWhenUnhidesController>();
    // targets/
    types.Add<BullseyeTargetController, BullseyeTargetFeedbackController, BullseyeTargetMsgController,
              GroundTargetVisualController, TargetHitVisualController>();
    // touch/
    types.Add<InputSpeedMeterController, MovementInputFeedbackVisualController, MovementLineVisualController,
              ScoreColorCodeController, SwipeController, SwipeLineTrail, SwipeTrailLineColor>();
    // The same object that the early return gives, so a caller can't tell a first call from a
    // later one. It belongs to the engine's side and not to the caller.
    return templates;
}

}  // namespace Gameplay
