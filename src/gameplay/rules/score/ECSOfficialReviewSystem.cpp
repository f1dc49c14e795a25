#include "gameplay/rules/score/ECSOfficialReviewSystem.h"

#include "ecs/generated/components/core.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

ECSOfficialReviewSystem::ECSOfficialReviewSystem(const GameConfig& config, GameContext& game,
                                                 GameStateContext& gameState)
    : config(config),
      newCalls(Needs(gameState.GetGroup(
          GameStateMatcher::AnyOf(GameStateMatcher::ECSFault, GameStateMatcher::ECSLet, GameStateMatcher::ECSPoint)
              .NoneOf(GameStateMatcher::ECSIntermission, GameStateMatcher::ECSOfficialReview,
                      GameStateMatcher::ECSCleared, GameStateMatcher::ECSNoReview)))),
      closeBalls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState,
                                                  GameMatcher::ECSCloseToLine, GameMatcher::ECSOwner))) {}

void ECSOfficialReviewSystem::Execute() {
    for (GameStateEntity* call : newCalls) {
        const bool close = !closeBalls.Empty();
        const IntermissionParams& pauses = config.IntermissionParameters;
        call->AddECSFixedTimer(close ? pauses.OfficialReviewTicks : pauses.NoReviewTicks);
        call->setECSOfficialReview(close);
        call->setECSCleared(!close);
        call->setECSNoReview(!close);
    }
}

}  // namespace Gameplay
