/*
 * Decides when the markers of the service box are shown and where they stand. The visibility
 * system switches each marker through its ECSVisibility interface and records the result in the
 * ECSVisible component. Both systems share this component: the visibility system uses it to tell
 * hidden areas from shown ones, and the position system moves only areas that have it.
 */
#include "court/presentation/serve/ECSServeAreaVisualSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// The groups hiddenAreas and shownAreas differ only in ECSVisible, so an area must change this
// component together with its real visibility. Otherwise it would stay in the wrong group and be
// switched again or not at all.
ECSServeAreaVisibilitySystem::ECSServeAreaVisibilitySystem(GameContext& game, GameStateContext& gameState)
    : waitingServers(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSLocalPlayer, GameMatcher::ECSServer).NoneOf(GameMatcher::ECSServing))),
      otherPlayers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSLocalPlayer).NoneOf(GameMatcher::ECSServer))),
      hiddenAreas(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSServeAreaVisual, GameMatcher::ECSVisibility)
                                    .NoneOf(GameMatcher::ECSVisible))),
      shownAreas(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSServeAreaVisual, GameMatcher::ECSVisibility, GameMatcher::ECSVisible))),
      countdowns(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSServe, GameStateMatcher::ECSFixedTimer)
                                        .NoneOf(GameStateMatcher::ECSPaused))),
      rallyEnds(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSScore)
                                       .AnyOf(GameStateMatcher::ECSPoint, GameStateMatcher::ECSFault))) {}

void ECSServeAreaVisibilitySystem::Execute() {
    // A paused countdown isn't in the group, so it can't make an area appear, but it doesn't hide
    // one that is already shown.
    if (!waitingServers.Empty() && !countdowns.Empty()) {
        for (GameEntity* area : hiddenAreas) {
            area->eCSVisibility().SetVisible(true);
            area->setECSVisible(true);
        }
    }
    // A player with both ECSServer and ECSServing is in neither player group, so starting the
    // serve doesn't hide the area. It goes once a local player lacks ECSServer, or once the
    // score's entity has a point or a fault.
    if (!otherPlayers.Empty() || !rallyEnds.Empty()) HideServeAreas();
}

void ECSServeAreaVisibilitySystem::HideServeAreas() {
    for (GameEntity* area : shownAreas) {
        area->eCSVisibility().SetVisible(false);
        area->setECSVisible(false);
    }
}

ECSServeAreaPositionSystem::ECSServeAreaPositionSystem(GameContext& game, GameStateContext& gameState)
    : areas(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSServeAreaVisual, GameMatcher::ECSRootTransform, GameMatcher::ECSVisible))),
      servers(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSServer, GameMatcher::ECSTeam).NoneOf(GameMatcher::ECSServing))),
      scores(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSRules, GameStateMatcher::ECSScore)
                                    .NoneOf(GameStateMatcher::ECSFault, GameStateMatcher::ECSPoint))) {}

void ECSServeAreaPositionSystem::Execute() {
    // Without a server who has yet to serve, or without a score that is free of points and faults,
    // the inner loops don't run and the area keeps its last position.
    for (const GameEntity* area : areas) {
        for (const GameEntity* server : servers) {
            for (const GameStateEntity* match : scores) {
                const ECSScoreComponent& score = match->eCSScore();
                const Platform::Rect box = match->eCSRules().Rules->GetServeInboundsRect(
                    score.ScoreTeamA, score.ScoreTeamB, server->eCSTeam().Team);
                // The rectangle lies flat on the ground, so its y axis becomes the world's z axis.
                // For example, x = 1, y = 2, width = 4 and height = 6 give the centre (3, 0, 5).
                area->eCSRootTransform().Transform->transform.SetPosition(
                    {box.x + 0.5f * box.width, 0.0f, box.y + 0.5f * box.height});
            }
        }
    }
}

ECSServeAreaVisualSystems::ECSServeAreaVisualSystems(Contexts& contexts) : Feature("Serve Area Visual Systems") {
    Add<ECSServeAreaVisibilitySystem>(contexts.game(), contexts.gameState());
    Add<ECSServeAreaPositionSystem>(contexts.game(), contexts.gameState());
}

}  // namespace Gameplay
