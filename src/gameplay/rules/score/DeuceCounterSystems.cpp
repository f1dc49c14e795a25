#include "gameplay/rules/score/DeuceCounterSystems.h"

#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"

namespace Gameplay {

ECSDeuceCounterResetSystem::ECSDeuceCounterResetSystem(GameContext& game, GameStateContext& gameState)
    : startedRallies(Needs(gameState.GetGroup(GameStateMatcher::ECSStartRally))),
      counters(Needs(game.GetGroup(GameMatcher::ECSDeuceCounter))) {}

void ECSDeuceCounterResetSystem::Execute() {
    if (startedRallies.Empty()) return;
    for (GameEntity* counter : counters) counter->eCSDeuceCounter().Count = 0;
}

ECSDeuceCounterSystem::ECSDeuceCounterSystem(GameContext& game, GameStateContext& gameState)
    : points(Needs(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSPoint, GameStateMatcher::ECSScore,
                                                              GameStateMatcher::ECSRules)))),
      counters(game.GetGroup(GameMatcher::ECSDeuceCounter)) {}

void ECSDeuceCounterSystem::Execute() {
    for (const GameStateEntity* point : points) {
        const ECSScoreComponent& score = point->eCSScore();
        const bool deuce =
            score.ScoreTeamA == score.ScoreTeamB && score.ScoreTeamA == point->eCSRules().Rules->PointsToWinGame() - 2;
        if (!deuce) continue;
        for (GameEntity* counter : counters) ++counter->eCSDeuceCounter().Count;
    }
}

ECSDeuceCounterSystems::ECSDeuceCounterSystems(Contexts& contexts) : Feature("Deuce Counter Systems") {
    Add<ECSDeuceCounterResetSystem>(contexts.game(), contexts.gameState());
    Add<ECSDeuceCounterSystem>(contexts.game(), contexts.gameState());
}

}  // namespace Gameplay
