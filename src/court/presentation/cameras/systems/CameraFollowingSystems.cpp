/*
 * Steers two kinds of camera rig from the state of the match. In each run, the follow systems
 * combine each camera with each ball and each followed player, so without a ball entity the camera
 * gets no new place. `Follow` then chooses the mode, looks at the opposing T position and follows
 * a predicted place on the ground. The two rigs differ in smoothing: one system interpolates here,
 * the other sets its targets directly. A separate system passes on the serving side, which it
 * derives from the score.
 */
#include "court/presentation/cameras/systems/CameraFollowingSystems.h"

#include "court/presentation/cameras/ICamera.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

// Both follow systems share this group, so they follow the same players. The position and root
// transform are required because the place functions read them without a check.
const Ecs::Group<GameEntity>& FollowedPlayers(GameContext& game) {
    return game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSCameraAnchor,
                                            GameMatcher::ECSRootTransform, GameMatcher::ECSPosition));
}

CameraMode ModeFor(const GameEntity& player) {
    return player.hasECSServer() ? CameraMode::ServingCamera : CameraMode::RallyCamera;
}

// Becomes false as soon as the stroke is marked as done, so the camera then returns from the
// contact point to the player.
bool IsAboutToStrike(const GameEntity& player, const GameEntity& ball) {
    return player.hasECSStroking() && !player.isECSStroked() && ball.hasECSStrokeContact();
}

// Returns where the player is about to be: the end of a receiver's run, or the point where a swinging player will hit
// the ball. For all other players, returns their current position.
Vector3 PlaceToFollow(const GameEntity& player, const GameEntity& ball) {
    // A receiver without a movement skips the next line too, and is followed at the drawn
    // position, even during a swing.
    if (player.hasECSReceiver() && player.hasECSMovement()) return player.eCSMovement().TargetPosition;
    if (!player.hasECSReceiver() && IsAboutToStrike(player, ball)) return ball.eCSStrokeContact().StrokePoint;
    return player.eCSRootTransform().Transform->transform.Position();
}

// Like PlaceToFollow, but for the alternate camera rig. For receivers, prefers the point where they will hit the ball.
// Uses the player's simulated position instead of the drawn one, because this rig smooths its movement itself.
Vector3 PlaceInMatch(const GameEntity& player, const GameEntity& ball) {
    if (player.hasECSReceiver()) {
        // A receiver's contact point is stored on the player. For the other players, it is read
        // from the ball.
        if (player.hasECSStrokeContact()) return player.eCSStrokeContact().StrokePoint;
        if (player.hasECSMovement()) return player.eCSMovement().TargetPosition;
    } else if (IsAboutToStrike(player, ball)) {
        return ball.eCSStrokeContact().StrokePoint;
    }
    return player.eCSPosition().Position;
}

}  // namespace

ECSCameraServingSideSystem::ECSCameraServingSideSystem(GameContext& game, GameStateContext& gameState)
    : cameras(game.GetGroup(GameMatcher::ECSGameplayCamera)),
      players(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSCameraPlayer, GameMatcher::ECSRootTransform, GameMatcher::ECSTeam))),
      matches(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSRules, GameStateMatcher::ECSScore))) {}

// Recalculates the sides in each run instead of waiting for a change of score, so a new camera or
// player is covered without further steps.
void ECSCameraServingSideSystem::Execute() {
    for (const GameEntity* camera : cameras) {
        for (const GameEntity* player : players) {
            for (const GameStateEntity* match : matches) {
                const ECSRules& rules = *match->eCSRules().Rules;
                const ECSScoreComponent& score = match->eCSScore();
                camera->eCSGameplayCamera().Interface->SetServingInterestPoints(
                    rules.GetServeSide(score.ScoreTeamA, score.ScoreTeamB),
                    rules.GetHalfCourtSide(player->eCSTeam().Team));
            }
        }
    }
}

ECSCameraSystem::ECSCameraSystem(const Platform::Time& time, const GameConfig& config, const ECSRules& rules,
                                 GameContext& game)
    : time(time),
      parameters(config.CameraParameters),
      rules(rules),
      cameras(game.GetGroup(GameMatcher::ECSGameplayCamera)),
      balls(game.GetGroup(GameMatcher::ECSBall)),
      players(FollowedPlayers(game)) {}

void ECSCameraSystem::Execute() {
    for (GameEntity* camera : cameras) {
        for (const GameEntity* ball : balls) {
            for (const GameEntity* player : players) Follow(*camera, *player, *ball);
        }
    }
}

void ECSCameraSystem::Follow(GameEntity& entity, const GameEntity& player, const GameEntity& ball) const {
    ECSGameplayCameraComponent& camera = entity.eCSGameplayCamera();
    // The lock freezes only the mode. The look-at and follow points are still updated below.
    if (!entity.isECSCameraLockMode()) camera.SetMode(ModeFor(player));
    // Moves a fraction of the remaining way, so the camera slows down as it gets closer. With a
    // speed of 5 and a frame of 0.02 seconds, it covers 5 * 0.02 = 10% of the distance.
    camera.SetLookAt(Lerp(camera.LookAt(), rules.GetOpposingTPosition(player.eCSPosition().Position),
                          parameters.LookLerpSpeed() * time.deltaTime));
    const Vector3 place = PlaceToFollow(player, ball);
    // Drops the height, because a contact point can be above the ground and would otherwise lift
    // the camera.
    camera.SetFollow(Lerp(camera.Follow(), {place.x, 0.0f, place.z}, parameters.FollowLerpSpeed() * time.deltaTime));
}

ECSAlternateCameraSystem::ECSAlternateCameraSystem(const ECSRules& rules, GameContext& game,
                                                   GameStateContext& gameState)
    : rules(rules),
      cameras(game.GetGroup(GameMatcher::ECSAlternateGameplayCamera)),
      balls(game.GetGroup(GameMatcher::ECSBall)),
      players(FollowedPlayers(game)),
      pauses(gameState.GetGroup(GameStateMatcher::AnyOf(GameStateMatcher::ECSPoint, GameStateMatcher::ECSFault,
                                                        GameStateMatcher::ECSIntermission))) {}

// Each combination overwrites the targets of the one before, so if several players match, the last
// one determines the view.
void ECSAlternateCameraSystem::Execute() {
    for (GameEntity* camera : cameras) {
        for (const GameEntity* ball : balls) {
            for (const GameEntity* player : players) Follow(*camera, *player, *ball);
        }
    }
}

void ECSAlternateCameraSystem::Follow(GameEntity& entity, const GameEntity& player, const GameEntity& ball) const {
    ECSAlternateGameplayCameraComponent& camera = entity.eCSAlternateGameplayCamera();
    if (!entity.isECSCameraLockMode()) camera.SetMode(ModeFor(player));
    camera.SetLookAt(rules.GetOpposingTPosition(player.eCSPosition().Position));
    const Vector3 place = PlaceInMatch(player, ball);
    camera.SetFollow({place.x, 0.0f, place.z});

    ICameraFollowCentralizer& centralizer = *camera.CentralizerInterface;
    // Holds the position during a point, fault or intermission, and also while the player serves.
    centralizer.SetUpdatingPosition(pauses.Empty() && !player.hasECSServer());
    // Centres the rig sideways during a serve. Since updates are off at that time, this has to be
    // set explicitly.
    if (player.hasECSServer()) centralizer.SetX(0.0f);
    // Follows the player except while they are the receiver.
    centralizer.SetFollowingPlayer(!player.hasECSReceiver());
}

}  // namespace Gameplay
