/*
 * Builds the match camera from a court template, registers it as the view of the court, describes
 * it in an entity and adds the systems that work on it. AddCameras has to run before
 * ShowPlayersToCameras, which finds the camera through that entity's component and gives it the
 * root transforms of the players. Those transforms must be there by then.
 */
#include "gameplay/court/cameras/Cameras.h"

#include "core/tasks/Singleton.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/court/CourtTemplates.h"
#include "gameplay/court/cameras/GameCamera.h"
#include "gameplay/court/cameras/systems/CameraFollowing.h"
#include "gameplay/court/cameras/systems/CameraTeleports.h"
#include "gameplay/court/cameras/systems/ECSCameraFrameBallSystem.h"
#include "gameplay/court/cameras/systems/ECSCameraShakeSystem.h"
#include "gameplay/court/controls/CourtView.h"
#include "platform/stage/cameras/CameraImpulse.h"

namespace Gameplay {

namespace {

// Makes an object from the named template in the active scene and hands it to the match's
// belongings, so callers use the returned reference but do not own it.
template <class T>
T& Create(MatchPresentation& match, const std::string& name) {
    Platform::Engine& engine = match.belongings.services.engine;
    T& made = CourtTemplates(engine).Get(name).Create<T>(engine.scenes.Active());
    match.belongings.Own(made.Object());
    return made;
}

GameCamera& CreateGameCamera(MatchPresentation& match) {
    auto& camera = Create<GameCamera>(match, "GameplayCamera");
    camera.SetInterestPointsFactory(match.belongings.assets->TennisCourtInterestPoints);
    camera.SetAttributes(match.belongings.services.configuration);
    return camera;
}

}  // namespace

void AddCameras(MatchPresentation& match) {
    MatchBelongings& belongings = match.belongings;
    ECSRules& rules = *belongings.rules;
    const Team team = match.local.profile->Team;
    const Platform::Vector3 place = match.local.profile.P0_w;
    GameCamera& camera = CreateGameCamera(match);
    // In tennis the first point is served from the deuce court, so the camera starts on that side,
    // on the half of the local team.
    camera.Setup(CourtSide::DeuceCourt, rules.GetHalfCourtSide(team));
    Marrowvale::ServiceOf<CourtView>(belongings.services.engine).camera = &camera.Camera();

    GameEntity& entity = *match.contexts.game().CreateEntity();
    // Chooses the first mode: if the local team serves, the camera starts as ServingCamera, else
    // as RallyCamera.
    const bool isServing = rules.GetServerTeam(0, 0) == team;
    entity.AddECSGameplayCamera(false, &camera, rules.GetOpposingTPosition(place), place,
                                isServing ? CameraMode::ServingCamera : CameraMode::RallyCamera);
    entity.AddECSCameraImpulseSource(&Create<Platform::CameraImpulseSource>(match, "CameraImpulseSource"));
    camera.UpdateCamera();

    const Platform::Time& time = belongings.services.engine.time;
    GameContext& game = match.contexts.game();
    GameStateContext& gameState = match.contexts.gameState();
    match.rows.Add<ECSCameraShakeSystem>(game);
    match.rows.Add<ECSServeTeleportCameraSystem>(game, gameState);
    match.rows.Add<ECSCameraServingSideSystem>(game, gameState);
    match.rows.Add<ECSTeleportCameraSystem>(game);
    match.rows.Add<ECSCameraSystem>(time, belongings.assets->Config, rules, game);
    match.rows.Add<ECSCameraFrameBallSystem>(game, gameState);
}

void ShowPlayersToCameras(MatchPresentation& match) {
    // With no camera entity the loop does nothing, so a call that comes too early leaves the
    // camera without its players and gives no sign of it.
    for (const GameEntity* camera : match.contexts.game().GetGroup(GameMatcher::ECSGameplayCamera)) {
        ICamera& rig = *camera->eCSGameplayCamera().Interface;
        rig.SetPlayerTransform(*match.local.entity.eCSRootTransform().Transform);
        // The opponent is optional; without one the rig gets the local player's transform only.
        if (match.opponent) rig.SetOpponentTransform(*match.opponent->entity.eCSRootTransform().Transform);
    }
}

}  // namespace Gameplay
