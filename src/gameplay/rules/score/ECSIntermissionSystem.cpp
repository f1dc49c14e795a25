#include "gameplay/rules/score/ECSIntermissionSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

namespace {

// Matches game states that have a fault, let or point, and also all of the given components.
template <class... Marks>
constexpr auto CallMatcher(Marks... marks) {
    return GameStateMatcher::AllOf(marks..., GameStateMatcher::ECSRules, GameStateMatcher::ECSScore)
        .AnyOf(GameStateMatcher::ECSFault, GameStateMatcher::ECSLet, GameStateMatcher::ECSPoint);
}

}  // namespace

ECSIntermissionSystem::ECSIntermissionSystem(const GameConfig& config, GameStateContext& gameState)
    : config(config),
      reviewed(gameState.GetGroup(CallMatcher(GameStateMatcher::ECSOfficialReview, GameStateMatcher::ECSExpired)
                                      .NoneOf(GameStateMatcher::ECSIntermission, GameStateMatcher::ECSCleared))),
      notReviewed(
          gameState.GetGroup(CallMatcher(GameStateMatcher::ECSNoReview, GameStateMatcher::ECSExpired)
                                 .NoneOf(GameStateMatcher::ECSIntermission, GameStateMatcher::ECSOfficialReview))),
      cleared(gameState.GetGroup(CallMatcher(GameStateMatcher::ECSCleared)
                                     .NoneOf(GameStateMatcher::ECSIntermission, GameStateMatcher::ECSOfficialReview,
                                             GameStateMatcher::ECSNoReview))) {
    NeedsOneOf(reviewed, notReviewed, cleared);
}

void ECSIntermissionSystem::Execute() {
    GameStateEntity* ended = nullptr;
    for (GameStateEntity* gameState : reviewed) {
        gameState->setECSOfficialReview(false);
        gameState->setECSExpired(false);
        ended = gameState;
    }
    for (GameStateEntity* gameState : notReviewed) {
        gameState->setECSNoReview(false);
        ended = gameState;
    }
    // This group also contains game states that have just lost ECSNoReview in the loop above. Remove their ECSCleared,
    // too.
    for (GameStateEntity* gameState : cleared) {
        gameState->setECSCleared(false);
        ended = gameState;
    }
    if (ended) AddIntermission(*ended);
}

void ECSIntermissionSystem::AddIntermission(GameStateEntity& gameState) const {
    gameState.setECSIntermission(true);
    const bool over = gameState.eCSScore().IsGame(gameState.eCSRules().Rules->PointsToWinGame());
    gameState.AddECSFixedTimer(over ? 1 : config.IntermissionParameters.IntermissionTicks);
}

}  // namespace Gameplay
