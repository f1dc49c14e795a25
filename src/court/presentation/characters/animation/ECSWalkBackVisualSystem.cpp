#include "court/presentation/characters/animation/ECSWalkBackVisualSystem.h"

#include <algorithm>

#include "court/presentation/characters/CharacterVisual.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"

namespace Gameplay {

using Platform::Vector3;

ECSWalkBackVisualSystem::ECSWalkBackVisualSystem(GameContext& game, GameStateContext& gameState)
    : players(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSCharacterVisual, GameMatcher::ECSTeam))),
      repeatedServes(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSLocalGameState)
                                            .AnyOf(GameStateMatcher::ECSFault, GameStateMatcher::ECSLet))),
      matches(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSRules, GameStateMatcher::ECSScore))) {}

void ECSWalkBackVisualSystem::Execute() {
    // The players must arrive before the serve starts, which happens after about 2.5 seconds.
    constexpr float MostSeconds = 1.7f, Slowest = 1.3f;
    for (const GameEntity* player : players) {
        CharacterVisual& visual = *player->eCSCharacterVisual().Visual;
        if (repeatedServes.Empty()) visual.walkBack.reset();
        if (repeatedServes.Empty() || visual.walkBack || player->hasECSMovement() || player->hasECSStroking()) continue;
        for (const GameStateEntity* match : matches) {
            const ECSRules& rules = *match->eCSRules().Rules;
            const auto [scoreA, scoreB] = match->eCSScore();
            const Team team = player->eCSTeam().Team;
            const Vector3 from = visual.Object().transform.Position();
            const Vector3 target = player->hasECSServer() ? rules.GetServerPosition(scoreA, scoreB, team)
                                                          : rules.GetServeReceiverPosition(scoreA, scoreB, team);
            visual.walkBack = {from, target, std::max(Distance(from, target) / MostSeconds, Slowest)};
        }
    }
}

}  // namespace Gameplay
