#include "server/bullseye/BullseyeServerFlowSystems.h"

#include "core/logging/Logger.h"
#include "ecs/generated/components/bullseye.h"
#include "ecs/generated/components/core.h"
#include "net/messages/InputMessage.h"

namespace Gameplay {

namespace {

// The maximum number of inputs that may wait for their ball. Only a manipulated client would send more in advance.
constexpr size_t MaxWaitingMessages = 64;

const Ecs::Group<GameEntity>& Results(Contexts& contexts) {
    return contexts.game().GetGroup(GameMatcher::ECSBullseyeHitResult);
}

}  // namespace

ECSBullseyeServerStateSystem::ECSBullseyeServerStateSystem(Contexts& contexts, Server::BullseyeMatchServer& session)
    : game(contexts.game()),
      session(session),
      matches(contexts.gameState().GetGroup(GameStateMatcher::ECSBullseyeScore)),
      readyMessages(game.GetGroup(GameMatcher::ECSBullseyeReadyMessage)),
      inputMessages(game.GetGroup(GameMatcher::ECSBullseyeInputMessage)) {
    session.OnJoinMatch = [this] { this->session.SendJoined(); };
    session.OnReadyForMatch = [this] {
        if (readyMessages.Empty()) game.CreateEntity()->setECSBullseyeReadyMessage(true);
    };
    session.OnInput = [this](const InputMessage& inputs) { Receive(inputs); };
    session.OnDisconnectionTimeout = [this] { GiveUp(); };
}

void ECSBullseyeServerStateSystem::Receive(const InputMessage& inputs) const {
    if (inputMessages.Count() < MaxWaitingMessages) {
        game.CreateEntity()->AddECSBullseyeInputMessage(std::make_shared<InputMessage>(inputs));
    } else {
        Logger::LogWarning("Ignoring inputs of a player who has sent more than {limit} in advance", MaxWaitingMessages);
    }
}

void ECSBullseyeServerStateSystem::GiveUp() const {
    GameStateEntity& match = *matches.SingleEntity();
    match.setECSBullseyeStateRoundPrepare(false);
    match.setECSBullseyeStateRoundStarting(false);
    match.setECSBullseyeStateRoundRunning(false);
    match.setECSBullseyeStateRoundEnding(false);
    match.setECSBullseyeStateGameEnding(false);
    session.SendGameEnd(match.eCSBullseyeScore().Score);
}

ECSBullseyeServerRoundPrepareSystem::ECSBullseyeServerRoundPrepareSystem(Contexts& contexts,
                                                                         Server::BullseyeMatchServer& session)
    : game(contexts.game()),
      session(session),
      matches(contexts.gameState().GetGroup(GameStateMatcher::ECSBullseyeStateRoundPrepare)) {}

void ECSBullseyeServerRoundPrepareSystem::Execute() {
    for (const GameStateEntity* match : matches) {
        const int32_t turn = match->eCSBullseyeTurn().Turn;
        const int32_t score = match->eCSBullseyeScore().Score;
        const int32_t ballsLeft = match->eCSBullseyeBallsLeft().BallsLeft;
        game.CreateEntity()->AddECSBullseyeStateSetupMessage(turn, score, ballsLeft);
        session.SendStateChangeGameState(turn, score, ballsLeft);
    }
}

ECSBullseyeServerRoundStartingSystem::ECSBullseyeServerRoundStartingSystem(Contexts& contexts)
    : round(contexts),
      matches(contexts.gameState().GetGroup(GameStateMatcher::ECSBullseyeStateRoundStarting)),
      inputMessages(contexts.game().GetGroup(GameMatcher::ECSBullseyeInputMessage)) {}

void ECSBullseyeServerRoundStartingSystem::Execute() {
    GameStateEntity* match = matches.GetSingleEntity();
    if (!match || !round.IsPlayable()) return;
    round.Start(*match);
    // Delete the inputs that have already arrived. They are invalid, because the player hasn't seen a ball of this
    // round yet.
    for (GameEntity* message : inputMessages) message->Destroy();
}

ECSBullseyeServerRoundRunningSystem::ECSBullseyeServerRoundRunningSystem(Contexts& contexts)
    : round(contexts),
      matches(contexts.gameState().GetGroup(GameStateMatcher::ECSBullseyeStateRoundRunning)),
      results(Results(contexts)) {}

void ECSBullseyeServerRoundRunningSystem::Execute() {
    GameStateEntity* match = matches.GetSingleEntity();
    GameEntity* result = results.GetSingleEntity();
    if (!match || !result || match->eCSClock().Tick < result->eCSBullseyeHitResult().Tick) return;
    round.Apply(*result, *match);
    if (round.IsMachineEmpty()) round.End(*match);
}

ECSBullseyeServerReadyMessageSystem::ECSBullseyeServerReadyMessageSystem(Contexts& contexts)
    : matches(contexts.gameState().GetGroup(GameStateMatcher::ECSBullseyeMatchSetup)),
      readyMessages(contexts.game().GetGroup(GameMatcher::ECSBullseyeReadyMessage)),
      results(Results(contexts)) {}

void ECSBullseyeServerReadyMessageSystem::Execute() {
    GameEntity* ready = readyMessages.GetSingleEntity();
    GameStateEntity* match = matches.GetSingleEntity();
    if (!ready || !match || !results.Empty()) return;
    ready->Destroy();
    match->setECSBullseyeStateRoundPrepare(true);
    match->setECSBullseyeStateRoundStarting(false);
    match->setECSBullseyeStateRoundRunning(false);
    match->setECSBullseyeStateRoundEnding(false);
}

}  // namespace Gameplay
