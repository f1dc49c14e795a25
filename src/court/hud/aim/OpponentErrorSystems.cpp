/*
 * Drives the ring of the remote player from the ball's score and the player's state. The size
 * system feeds the scores to the ring, the visibility system switches the ring entity on and off,
 * and the position system moves it to the player's feet. The first two find ring and player
 * through the owner's ID, whereas the position system moves all rings. The feature at the end runs
 * size before visibility. It doesn't include the position system, which has to be added
 * separately.
 */
#include "court/hud/aim/OpponentErrorSystems.h"

#include "court/hud/aim/IncomingError.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

ECSRemotePlayerTrajectoryTargetVisualSizeSystem::ECSRemotePlayerTrajectoryTargetVisualSizeSystem(
    GameContext& game, const GameConfig& config)
    : game(game),
      config(config),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSBallScore, GameMatcher::ECSClock))),
      waiting(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer)
                                .AnyOf(GameMatcher::ECSReceiver, GameMatcher::ECSServing)
                                .NoneOf(GameMatcher::ECSAim))),
      aiming(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSLocalPlayer, GameMatcher::ECSAim))),
      remoteStrokers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSRemote)
                                       .AnyOf(GameMatcher::ECSStroker, GameMatcher::ECSServing))),
      savedStrokes(game.GetGroup(GameMatcher::ECSSavedStrokeInput)),
      configurations(game.GetGroup(GameMatcher::ECSRuntimeConfig)) {}

void ECSRemotePlayerTrajectoryTargetVisualSizeSystem::Execute() {
    for (const GameEntity* ball : balls) SetupRandomVisualSize(*ball);
}

void ECSRemotePlayerTrajectoryTargetVisualSizeSystem::SetupRandomVisualSize(const GameEntity& ball) const {
    // While any player's stroke is saved, waiting players keep their current ring size. Aiming
    // players are still updated below.
    if (savedStrokes.Empty()) {
        for (const GameEntity* player : waiting) SetErrorVisualSize(*player, ball);
    }
    for (const GameEntity* player : aiming) SetErrorVisualSize(*player, ball);
    // Comes after the sizing because a serving remote player can be in both groups. Their ring
    // first gets its size and is then told that it has reached its final position.
    for (const GameEntity* player : remoteStrokers) {
        for (GameEntity* ring : game.GetEntitiesWithECSRemotePlayerErrorVisual(player->eCSPlayer().Id)) {
            ring->eCSRemotePlayerErrorVisual().Visual->DidReachFinalPosition();
        }
    }
}

void ECSRemotePlayerTrajectoryTargetVisualSizeSystem::SetErrorVisualSize(const GameEntity& player,
                                                                         const GameEntity& ball) const {
    // The groups of the callers aren't limited to remote players. This lookup is the filter: a
    // player without a remote error ring is skipped.
    for (GameEntity* ring : game.GetEntitiesWithECSRemotePlayerErrorVisual(player.eCSPlayer().Id)) {
        ECSRemotePlayerErrorVisualComponent& visual = ring->eCSRemotePlayerErrorVisual();
        ShowErrorOfIncomingBall(*visual.Visual, config.Parameters, ball.eCSBallScore(), player.hasECSScoreBuff(),
                                FillsError(configurations));
        visual.SetVisible(visual.ShowScore);
    }
}

ECSRemotePlayerTrajectoryTargetVisibilitySystem::ECSRemotePlayerTrajectoryTargetVisibilitySystem(GameContext& game)
    : game(game),
      balls(game.GetGroup(GameMatcher::ECSBall)),
      rings(Needs(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSRemotePlayerErrorVisual, GameMatcher::ECSVisibility)))) {}

void ECSRemotePlayerTrajectoryTargetVisibilitySystem::Execute() {
    for (GameEntity* ring : rings) {
        // Each ring's owner must exist as exactly one player entity, because the result is
        // dereferenced without a check.
        const GameEntity& player =
            *game.GetEntitiesWithECSPlayer(ring->eCSRemotePlayerErrorVisual().OwnerId).SingleEntity();
        if (!player.isECSRemote()) continue;
        for (const GameEntity* ball : balls) {
            // Here, the stroke contact is looked for on the ball and not on the player. If there
            // is no ball, the loop doesn't run and the ring keeps its visibility. If there are
            // several, the last one decides.
            ring->eCSVisibility().SetVisible(player.hasECSReceiver() && ball->hasECSStrokeContact() &&
                                             ball->isECSInGame());
        }
    }
}

ECSRemotePlayerTrajectoryTargetVisualPositionSystem::ECSRemotePlayerTrajectoryTargetVisualPositionSystem(
    GameContext& game)
    : rings(Needs(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSRemotePlayerErrorVisual, GameMatcher::ECSRootTransform)))),
      waiting(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSRemote, GameMatcher::ECSRootTransform)
              .AnyOf(GameMatcher::ECSReceiver, GameMatcher::ECSServing, GameMatcher::ECSServer)
              .NoneOf(GameMatcher::ECSStroking))) {}

// Players who are stroking aren't in the group, so the ring stays where they stood when the stroke
// began.
void ECSRemotePlayerTrajectoryTargetVisualPositionSystem::Execute() {
    constexpr float AboveCourt = 0.001f;
    for (const GameEntity* player : waiting) {
        const Platform::Vector3 feet = player->eCSRootTransform().Transform->transform.Position();
        for (const GameEntity* ring : rings) {
            // Only x and z follow the player. Feet at (2, 0.3, -11) put the ring at (2, 0.001,
            // -11), so it stays level when the player's root rises. Rings aren't matched to
            // owners: with two waiting remote players, all rings would end up at the last one.
            ring->eCSRootTransform().Transform->transform.SetPosition({feet.x, AboveCourt, feet.z});
        }
    }
}

ECSRemotePlayerErrorVisualSystems::ECSRemotePlayerErrorVisualSystems(Contexts& contexts, const GameConfig& config) {
    Add<ECSRemotePlayerTrajectoryTargetVisualSizeSystem>(contexts.game(), config);
    Add<ECSRemotePlayerTrajectoryTargetVisibilitySystem>(contexts.game());
}

}  // namespace Gameplay
