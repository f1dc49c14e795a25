/*
 * Copies the areas that fit the current score and server from the match's rules into the
 * rectangles of each player's area entities. An area belongs to a player through the id that both
 * carry. The server component on players decides between serve and rally areas, so it must be up
 * to date before Execute runs.
 */
#include "gameplay/simulation/court/ECSInboundsUpdateSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/court/GameContextExtensionUtil.h"

namespace Gameplay {

ECSInboundsUpdateSystem::ECSInboundsUpdateSystem(GameContext& game, GameStateContext& gameState)
    : game(game),
      gameState(gameState),
      scores(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSRules, GameStateMatcher::ECSScore))),
      players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSTeam))) {}

// Needs an entity with both rules and score. Without one, nothing is written and the rectangles
// keep their last values.
void ECSInboundsUpdateSystem::Execute() {
    for (const GameStateEntity* score : scores) {
        for (const GameEntity* player : players) {
            const int32_t id = player->eCSPlayer().Id;
            for (GameStateEntity* area : gameState.GetEntitiesWithECSInboundsArea(id)) {
                area->eCSRect().Value = GetInboundsArea(*score, *player);
            }
            for (GameStateEntity* area : gameState.GetEntitiesWithECSWalkArea(id)) {
                area->eCSRect().Value = GetWalkableArea(*score, *player);
            }
        }
    }
}

// Only the server is limited to the service box. The receiver already gets the rally area while
// the serve is pending.
Platform::Rect ECSInboundsUpdateSystem::GetInboundsArea(const GameStateEntity& gameState, const GameEntity& player) {
    const ECSRules& rules = *gameState.eCSRules().Rules;
    const ECSScoreComponent& score = gameState.eCSScore();
    const Team team = player.eCSTeam().Team;
    return player.hasECSServer() ? rules.GetServeInboundsRect(score.ScoreTeamA, score.ScoreTeamB, team)
                                 : rules.GetRallyInboundsRect(team);
}

// The parameter `gameState` hides the context member of the same name, so the score and rules come
// from the entity passed in.
Platform::Rect ECSInboundsUpdateSystem::GetWalkableArea(const GameStateEntity& gameState,
                                                        const GameEntity& player) const {
    const ECSRules& rules = *gameState.eCSRules().Rules;
    const ECSScoreComponent& score = gameState.eCSScore();
    const Team team = player.eCSTeam().Team;
    // The server is checked first. A player whose teammate serves passes both checks and gets the
    // rally area.
    if (player.hasECSServer()) return rules.GetServerWalkableArea(score.ScoreTeamA, score.ScoreTeamB, team);
    if (GameContextExtensionUtil::TeamIsServing(game, ECSTeamComponent::GetOpponentTeam(team))) {
        return rules.GetServiceReceiverWalkableArea(score.ScoreTeamA, score.ScoreTeamB, team);
    }
    return rules.GetRallyWalkableArea(team);
}

}  // namespace Gameplay
