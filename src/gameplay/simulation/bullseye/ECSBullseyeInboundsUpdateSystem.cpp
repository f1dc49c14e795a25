/*
 * Rewrites the inbounds and walk rectangles that carry a player's id with values from the match's
 * rules, so a change in the rules reaches them on the next run.
 */
#include "gameplay/simulation/bullseye/ECSBullseyeInboundsUpdateSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"

namespace Gameplay {

ECSBullseyeInboundsUpdateSystem::ECSBullseyeInboundsUpdateSystem(GameContext& game, GameStateContext& gameState)
    : gameState(gameState),
      players(game.GetGroup(GameMatcher::ECSPlayer)),
      courts(gameState.GetGroup(GameStateMatcher::ECSRules)) {}

void ECSBullseyeInboundsUpdateSystem::Execute() {
    // Without a rules entity the loops do nothing, and the rectangles keep their last values.
    for (const GameStateEntity* court : courts) {
        const ECSRules& rules = *court->eCSRules().Rules;
        for (const GameEntity* player : players) {
            const int32_t id = player->eCSPlayer().Id;
            for (GameStateEntity* area : gameState.GetEntitiesWithECSInboundsArea(id)) {
                // The team is fixed, so a player needs no team component to get its areas.
                area->eCSRect().Value = rules.GetRallyInboundsRect(Team::A);
            }
            for (GameStateEntity* area : gameState.GetEntitiesWithECSWalkArea(id)) {
                area->eCSRect().Value = rules.GetRallyWalkableArea(Team::A);
            }
        }
    }
}

}  // namespace Gameplay
