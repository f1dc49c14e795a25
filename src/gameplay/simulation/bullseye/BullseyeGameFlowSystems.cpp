#include "gameplay/simulation/bullseye/BullseyeGameFlowSystems.h"

#include "ecs/generated/components/bullseye.h"
#include "gameplay/simulation/bullseye/BullseyeMatchSetupController.h"
#include "gameplay/simulation/bullseye/BullseyeRound.h"

namespace Gameplay {

ECSBullseyeRoundPrepareSystem::ECSBullseyeRoundPrepareSystem(GameContext& game, GameStateContext& gameState)
    : matches(gameState.GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSBullseyeMatchSetup,
                                  GameStateMatcher::ECSBullseyeStateRoundPrepare, GameStateMatcher::ECSBullseyeScore,
                                  GameStateMatcher::ECSBullseyeTurn, GameStateMatcher::ECSBullseyeBallsLeft))),
      targets(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBullseyeTarget, GameMatcher::ECSBullseyeTargetPosition,
                                               GameMatcher::ECSBullseyeTargetAnim))),
      setups(game.GetGroup(GameMatcher::ECSBullseyeStateSetupMessage)) {}

void ECSBullseyeRoundPrepareSystem::Execute() {
    GameStateEntity* match = matches.GetSingleEntity();
    GameEntity* message = setups.GetSingleEntity();
    if (!match || !message || targets.Empty()) return;

    const ECSBullseyeStateSetupMessage round = message->eCSBullseyeStateSetupMessage();
    message->Destroy();
    match->eCSBullseyeTurn().Turn = round.Turn;
    match->eCSBullseyeScore().Score = round.Score;
    match->eCSBullseyeBallsLeft().BallsLeft = round.BallsLeft;
    if (match->hasECSBullseyeBallsLeftHud()) match->eCSBullseyeBallsLeftHud().BallsLeft = round.BallsLeft;
    if (match->hasECSBullseyeMessage() && round.BallsLeft > 0) {
        match->eCSBullseyeMessage().Message = "Round " + std::to_string(round.Turn + 1);
    }
    if (match->hasECSBullseyeStateCounter()) match->eCSBullseyeStateCounter().Counter = 0;

    match->setECSBullseyeStateRoundPrepare(false);
    if (round.BallsLeft < 1) {
        match->setECSBullseyeStateRoundEnding(true);
        return;
    }
    const BullseyeSetupTurnController& turn =
        match->eCSBullseyeMatchSetup().Setup->Turn().at(static_cast<size_t>(round.Turn));
    size_t index = 0;
    for (GameEntity* target : targets) TargetSetup(turn, index++, *target);
    match->setECSBullseyeStateRoundStarting(true);
}

ECSBullseyeRoundEndingSystem::ECSBullseyeRoundEndingSystem(GameContext& game, GameStateContext& gameState,
                                                           SendGameEnd sendGameEnd, IsBusy isBusy)
    : game(game),
      sendGameEnd(std::move(sendGameEnd)),
      isBusy(std::move(isBusy)),
      matches(gameState.GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSBullseyeMatchSetup, GameStateMatcher::ECSBullseyeTurn,
                                  GameStateMatcher::ECSBullseyeScore, GameStateMatcher::ECSBullseyeStateRoundEnding))),
      slowMotions(game.GetGroup(GameMatcher::ECSBullseyeSlowdownActive)) {}

void ECSBullseyeRoundEndingSystem::Execute() {
    GameStateEntity* match = matches.GetSingleEntity();
    if (!match || !slowMotions.Empty() || (isBusy && isBusy())) return;
    match->setECSBullseyeStateRoundEnding(false);
    const auto turns = static_cast<int32_t>(match->eCSBullseyeMatchSetup().Setup->Turn().size());
    if (++match->eCSBullseyeTurn().Turn < turns) {
        match->setECSBullseyeStateRoundPrepare(true);
        return;
    }
    match->setECSBullseyeStateGameEnding(true);
    if (!sendGameEnd) return;  // the client waits for the server's final score
    const int32_t score = match->eCSBullseyeScore().Score;
    game.CreateEntity()->AddECSBullseyeEndMatchMessage({.Score = score, .Reward = -1});
    sendGameEnd(score);
}

ECSBullseyeGameEndingSystem::ECSBullseyeGameEndingSystem(GameContext& game, GameStateContext& gameState,
                                                         ShowEnd showEnd)
    : matches(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSBullseyeMatchSetup,
                                                         GameStateMatcher::ECSBullseyeScore,
                                                         GameStateMatcher::ECSBullseyeStateGameEnding))),
      messages(game.GetGroup(GameMatcher::ECSBullseyeEndMatchMessage)),
      showEnd(std::move(showEnd)) {}

void ECSBullseyeGameEndingSystem::Execute() {
    GameStateEntity* match = matches.GetSingleEntity();
    GameEntity* message = messages.GetSingleEntity();
    if (!match || !message) return;
    const ECSBullseyeEndMatchMessageComponent end = message->eCSBullseyeEndMatchMessage();
    match->eCSBullseyeScore().Score = end.Score;
    match->setECSBullseyeStateGameEnding(false);
    message->Destroy();
    if (showEnd) showEnd(end);
}

}  // namespace Gameplay
