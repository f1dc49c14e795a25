/*
 * Moves the camera without interpolation when a serve is coming up. The work is split by a request
 * entity: the first system calculates the place and mode from the score and creates the request,
 * and the second applies it to each gameplay camera and marks it for destruction. The existing
 * request also acts as a guard, because no other is created while it is there.
 */
#include "court/presentation/cameras/systems/CameraTeleportSystems.h"

#include "court/presentation/cameras/ICamera.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"

namespace Gameplay {

namespace {

// Returns whether the player serves next. When a serve is repeated, no new rally starts, so the player who is already
// the server serves again.
bool IsToServe(const GameEntity& player, const GameStateEntity& match) {
    // A new rally names its server by id, which takes precedence over the server component that
    // the player may still have from the rally before.
    if (match.hasECSStartRally()) return match.eCSStartRally().ServerId == player.eCSPlayer().Id;
    return player.hasECSServer();
}

}  // namespace

ECSServeTeleportCameraSystem::ECSServeTeleportCameraSystem(GameContext& game, GameStateContext& gameState)
    : game(game),
      players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSPosition, GameMatcher::ECSTeam,
                                               GameMatcher::ECSLocalPlayer))),
      requests(game.GetGroup(GameMatcher::ECSTeleportCamera)),
      serves(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSScore, GameStateMatcher::ECSRules)
                                    .AnyOf(GameStateMatcher::ECSStartRally, GameStateMatcher::ECSRetryServe))) {}

void ECSServeTeleportCameraSystem::Execute() {
    for (const GameStateEntity* match : serves) {
        for (const GameEntity* player : players) {
            // The condition that starts a serve can hold for several runs, and several players can
            // match. This check prevents a second request beside the pending one.
            if (requests.Empty()) JumpTo(*player, *match);
        }
    }
}

void ECSServeTeleportCameraSystem::JumpTo(const GameEntity& player, const GameStateEntity& match) {
    const ECSRules& rules = *match.eCSRules().Rules;
    const ECSScoreComponent& score = match.eCSScore();
    const Team team = player.eCSTeam().Team;
    // Calls either position function of the rules with the same score and team, so the two
    // branches below differ only in the function and the mode.
    const auto at = [&](auto position) { return (rules.*position)(score.ScoreTeamA, score.ScoreTeamB, team); };
    if (IsToServe(player, match)) {
        game.CreateEntity()->AddECSTeleportCamera(at(&ECSRules::GetServerPosition), rules.GetTPosition(team),
                                                  CameraMode::ServingCamera);
    } else {
        game.CreateEntity()->AddECSTeleportCamera(at(&ECSRules::GetServeReceiverPosition), rules.GetTPosition(team),
                                                  CameraMode::RallyCamera);
    }
}

ECSTeleportCameraSystem::ECSTeleportCameraSystem(GameContext& game)
    : ReactiveSystem(game.GetGroup(GameMatcher::ECSTeleportCamera)),
      cameras(game.GetGroup(GameMatcher::ECSGameplayCamera)) {}

// `Execute` reads the component without a check, so requests that no longer have it must be
// dropped here.
bool ECSTeleportCameraSystem::Filter(GameEntity* request) { return request->hasECSTeleportCamera(); }

void ECSTeleportCameraSystem::Execute(const Entities& requests) {
    for (GameEntity* request : requests) {
        const ECSTeleportCameraComponent& place = request->eCSTeleportCamera();
        for (GameEntity* entity : cameras) {
            ECSGameplayCameraComponent& camera = entity->eCSGameplayCamera();
            camera.SetLookAt(place.LookAt);
            camera.SetFollow(place.Follow);
            camera.SetMode(place.Mode);
        }
        // Only marks the request. Until it is destroyed, it keeps `ECSServeTeleportCameraSystem`
        // from creating another.
        request->setECSLateDestroy(true);
    }
}

}  // namespace Gameplay
