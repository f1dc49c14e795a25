#include "gameplay/rules/score/ECSScoreUpdateSystem.h"

#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"

namespace Gameplay {

ECSScoreUpdateSystem::ECSScoreUpdateSystem(GameStateContext& gameState)
    : scores(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState, GameStateMatcher::ECSPoint,
                                                        GameStateMatcher::ECSScore, GameStateMatcher::ECSRules)
                                    .NoneOf(GameStateMatcher::ECSScoreIncreaseSkip))),
      reviewed(
          gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSPoint, GameStateMatcher::ECSOfficialReview,
                                                     GameStateMatcher::ECSExpired)
                                 .NoneOf(GameStateMatcher::ECSScoreIncreaseSkip))),
      clear(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSPoint, GameStateMatcher::ECSNoReview,
                                                       GameStateMatcher::ECSExpired)
                                   .NoneOf(GameStateMatcher::ECSScoreIncreaseSkip))),
      skipped(gameState.GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSScoreIncreaseSkip, GameStateMatcher::ECSExpired)
              .AnyOf(GameStateMatcher::ECSOfficialReview, GameStateMatcher::ECSNoReview))) {
    NeedsOneOf(reviewed, clear, skipped);
}

void ECSScoreUpdateSystem::Execute() {
    if (!clear.Empty() || !reviewed.Empty()) {
        for (GameStateEntity* gameState : scores) {
            ECSScoreComponent& score = gameState->eCSScore();
            const int32_t pointsToWin = gameState->eCSRules().Rules->PointsToWinGame();
            if (gameState->eCSPoint().ScoringTeam == Team::A) {
                IncreasePlayerScore(score.ScoreTeamA, score.ScoreTeamB, pointsToWin);
            } else {
                IncreasePlayerScore(score.ScoreTeamB, score.ScoreTeamA, pointsToWin);
            }
        }
    }
    for (GameStateEntity* gameState : skipped) gameState->setECSScoreIncreaseSkip(false);
}

void ECSScoreUpdateSystem::IncreasePlayerScore(int32_t& score, int32_t& opponentScore, int32_t pointsToWin) {
    if (opponentScore >= pointsToWin) {
        --opponentScore;
    } else {
        ++score;
    }
}

}  // namespace Gameplay
