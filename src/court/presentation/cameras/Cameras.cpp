/*
 * Builds the camera rigs of a match, wraps each in an entity and registers the systems that work
 * on these entities. AddCameras sets up a normal match with the usual and the alternate rig, while
 * AddPracticeCamera makes only the usual one. ShowPlayersToCameras and UpdateCameraAngle find the
 * rigs through their components, so they have an effect only after one of the two has run. The
 * usual rig is made first, because the alternate one borrows its camera.
 */
#include "court/presentation/cameras/Cameras.h"

#include <array>

#include "core/tasks/Singleton.h"
#include "court/presentation/MatchObjects.h"
#include "court/presentation/cameras/AlternateCameraSwitch.h"
#include "court/presentation/cameras/GameCamera.h"
#include "court/presentation/cameras/alternate/AlternateCamera.h"
#include "court/presentation/cameras/systems/CameraFollowingSystems.h"
#include "court/presentation/cameras/systems/CameraTeleportSystems.h"
#include "court/presentation/cameras/systems/ECSCameraFrameBallSystem.h"
#include "court/presentation/cameras/systems/ECSCameraShakeSystem.h"
#include "court/presentation/controls/CourtView.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/movement.h"
#include "stage/Stage.h"
#include "stage/cameras/CameraImpulse.h"

namespace Gameplay {

namespace {

// Does the part of the setup that both rigs share. The interest points must be set before the
// caller runs Setup, which is why the rig is returned without having been set up.
template <class Rig>
Rig& CreateRig(MatchPresentation& match, const std::string& name) {
    auto& rig = CreateMatchObject<Rig>(match.belongings, name);
    rig.SetInterestPointsFactory(match.belongings.assets->TennisCourtInterestPoints);
    rig.SetAttributes(match.belongings.services.configuration);
    return rig;
}

// Besides making the rig, this publishes its camera to the court view and makes it the audio
// listener, so sound is heard from where the match is seen. The alternate rig needs neither step,
// because it uses the same camera.
GameCamera& CreateGameCamera(MatchPresentation& match) {
    auto& camera = CreateRig<GameCamera>(match, "GameplayCamera");
    camera.Setup(CourtSide::DeuceCourt, match.belongings.rules->GetHalfCourtSide(match.local.profile->Team));
    Platform::Engine& engine = match.belongings.services.engine;
    Marrowvale::ServiceOf<CourtView>(engine).camera = &camera.Camera();
    Platform::Stage::Of(engine)->audio.listener = &camera.Camera().Object();
    return camera;
}

// Creates the alternate camera rig, which developers can compare with the usual one. Both rigs control the same camera.
// The alternate rig stays disabled until a developer switches to it.
AlternateCamera& CreateAlternateCamera(MatchPresentation& match, GameCamera& gameCamera) {
    auto& camera = CreateRig<AlternateCamera>(match, "AlternateGameplayCamera");
    // Hands over the camera before Setup, so that the rig already has it when it is set up.
    camera.SetMainCamera(gameCamera.Camera());
    camera.Setup(CourtSide::DeuceCourt, match.belongings.rules->GetHalfCourtSide(match.local.profile->Team));
    camera.SetMode(CameraMode::DisabledCamera);
    camera.SetEnabled(false);

    auto& developer = Marrowvale::ServiceOf<AlternateCameraSwitch>(match.belongings.services.engine);
    // Without a control object the whole rig stays inactive, so it costs nothing in ordinary
    // matches.
    camera.Object().SetActive(static_cast<bool>(developer.control));
    if (developer.control) developer.control->SetActive(true);
    // The function is stored in a shared service and can outlive this match. It therefore holds
    // its own references to the rigs and checks each one before use. The next match replaces it.
    developer.swapCameras = [rigs = std::array<Platform::Ref<CameraRig>, 2>{&camera, &gameCamera}] {
        for (const auto& rig : rigs) {
            if (!rig) continue;  // the rig's match is over
            // Both rigs are flipped together, so as long as one is on and the other off, a swap
            // leaves exactly one of them on.
            rig->SetEnabled(!rig->IsEnabled());
            rig->UpdateCameraMode();
        }
    };
    return camera;
}

// Each camera entity gets an impulse source of its own, created among the match's belongings.
void AddImpulses(MatchPresentation& match, GameEntity& entity) {
    entity.AddECSCameraImpulseSource(
        &CreateMatchObject<Platform::CameraImpulseSource>(match.belongings, "CameraImpulseSource"));
}

}  // namespace

void AddCameras(MatchPresentation& match) {
    ECSRules& rules = *match.belongings.rules;
    GameContext& game = match.contexts.game();
    GameStateContext& gameState = match.contexts.gameState();
    const Platform::Vector3 place = match.local.profile.P0_w;
    const Platform::Vector3 ahead = rules.GetOpposingTPosition(place);
    // The match opens with the serve shot if the local player's team serves first, and otherwise
    // with the rally shot.
    const CameraMode mode =
        rules.GetServerTeam(0, 0) == match.local.profile->Team ? CameraMode::ServingCamera : CameraMode::RallyCamera;
    GameCamera& camera = CreateGameCamera(match);
    GameEntity& entity = *game.CreateEntity();
    entity.AddECSGameplayCamera(false, &camera, ahead, place, mode);
    AddImpulses(match, entity);
    camera.UpdateCamera();

    AlternateCamera& alternate = CreateAlternateCamera(match, camera);
    GameEntity& alternateEntity = *game.CreateEntity();
    // Both entities start from the same points and mode. The alternate component also carries the
    // rig's centralizer.
    alternateEntity.AddECSAlternateGameplayCamera(false, &alternate, &alternate.Centralizer(), ahead, place, mode);
    AddImpulses(match, alternateEntity);

    const Platform::Time& time = match.belongings.services.engine.time;
    match.rows.Add<ECSCameraShakeSystem>(game);
    match.rows.Add<ECSServeTeleportCameraSystem>(game, gameState);
    match.rows.Add<ECSCameraServingSideSystem>(game, gameState);
    match.rows.Add<ECSTeleportCameraSystem>(game);
    match.rows.Add<ECSCameraSystem>(time, match.belongings.assets->Config, rules, game);
    match.rows.Add<ECSCameraFrameBallSystem>(game, gameState);
    match.rows.Add<ECSAlternateCameraSystem>(rules, game, gameState);
}

// Practice starts in the rally shot and takes the place from the player's entity instead of the
// profile. It registers no systems for shakes, teleports or serving sides, and none for an
// alternate rig.
void AddPracticeCamera(MatchPresentation& match) {
    ECSRules& rules = *match.belongings.rules;
    GameContext& game = match.contexts.game();
    const Platform::Vector3 place = match.local.entity.eCSPosition().Position;
    GameCamera& camera = CreateGameCamera(match);
    GameEntity& entity = *game.CreateEntity();
    entity.AddECSGameplayCamera(false, &camera, rules.GetOpposingTPosition(place), place, CameraMode::RallyCamera);
    AddImpulses(match, entity);
    camera.UpdateCamera();
    match.rows.Add<ECSCameraSystem>(match.belongings.services.engine.time, match.belongings.assets->Config, rules,
                                    game);
    match.rows.Add<ECSCameraFrameBallSystem>(game, match.contexts.gameState());
}

// The player entities need their root transforms before this call, and the cameras must already
// have been added.
void ShowPlayersToCameras(MatchPresentation& match) {
    const auto show = [&](ICamera& rig) {
        rig.SetPlayerTransform(*match.local.entity.eCSRootTransform().Transform);
        // There may be no opponent, and then the rigs are given only the local player.
        if (match.opponent) rig.SetOpponentTransform(*match.opponent->entity.eCSRootTransform().Transform);
    };
    GameContext& game = match.contexts.game();
    for (const GameEntity* camera : game.GetGroup(GameMatcher::ECSGameplayCamera)) {
        show(*camera->eCSGameplayCamera().Interface);
    }
    // After AddPracticeCamera this group is empty, so the loop does nothing.
    for (const GameEntity* camera : game.GetGroup(GameMatcher::ECSAlternateGameplayCamera)) {
        show(*camera->eCSAlternateGameplayCamera().Interface);
    }
}

void UpdateCameraAngle(GameContext& game, float hudHeightRatio) {
    for (const GameEntity* camera : game.GetGroup(GameMatcher::ECSAlternateGameplayCamera)) {
        // The component stores the general camera interface, but the angle controller belongs to
        // AlternateCamera. The cast to a reference throws std::bad_cast for another kind of rig,
        // so this component must hold only rigs of that type.
        auto& rig = dynamic_cast<AlternateCamera&>(*camera->eCSAlternateGameplayCamera().Interface);
        rig.AngleController().SetGameplayHudHeightRatio(hudHeightRatio);
    }
}

}  // namespace Gameplay
