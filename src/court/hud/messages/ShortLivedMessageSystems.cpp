#include "court/hud/messages/ShortLivedMessageSystems.h"

#include "court/hud/MatchScreenFactory.h"
#include "court/hud/messages/UIGameplayShortLivedMessageViewController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/hud.h"

namespace Gameplay {

namespace {

const Ecs::Group<GameEntity>& ExpiredRequests(GameContext& game) {
    return game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSGameplayShortLivedMessageRequest, GameMatcher::ECSExpired));
}

}  // namespace

void RequestShortLivedMessage(GameContext& game, const std::string& message, int32_t ticks) {
    GameEntity* request = game.CreateEntity();
    request->AddECSGameplayShortLivedMessageRequest(message);
    request->AddECSFixedTimer(ticks);
}

ECSGameplayShortLivedMessageShowSystem::ECSGameplayShortLivedMessageShowSystem(GameContext& game)
    : game(game),
      requests(Needs(ExpiredRequests(game))),
      running(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSGameplayShortLivedMessageView, GameMatcher::ECSTimer)
                                .NoneOf(GameMatcher::ECSExpired))),
      factories(game.GetGroup(GameMatcher::ECSViewControllerFactory)) {}

void ECSGameplayShortLivedMessageShowSystem::Execute() {
    for (const GameEntity* request : requests) {
        if (factories.Empty()) return;
        DeleteRunningMessages();
        RequestNewMessage(*request);
    }
}

void ECSGameplayShortLivedMessageShowSystem::DeleteRunningMessages() {
    for (GameEntity* message : running) {
        // Check the view, because it might already have been destroyed.
        if (const auto& view = message->eCSGameplayShortLivedMessageView().ViewController) view->DestroyView();
        message->eCSTimer().Time = 0.0f;
    }
}

void ECSGameplayShortLivedMessageShowSystem::RequestNewMessage(const GameEntity& request) {
    for (const GameEntity* factory : factories) {
        auto& message = factory->eCSViewControllerFactory().Value->CreateGameplayShortLivedMessageViewController();
        message.Setup(request.eCSGameplayShortLivedMessageRequest().Message, {});
        GameEntity* shown = game.CreateEntity();
        shown->AddECSGameplayShortLivedMessageView(&message);
        shown->AddECSTimer(message.AnimationTime());
        shown->setECSDestroyWhenExpired(true);
    }
}

ECSGameplayShortLivedMessageRequestCleanupSystem::ECSGameplayShortLivedMessageRequestCleanupSystem(GameContext& game)
    : requests(Needs(ExpiredRequests(game))) {}

void ECSGameplayShortLivedMessageRequestCleanupSystem::Execute() {
    for (GameEntity* request : requests.GetEntities()) request->Destroy();
}

}  // namespace Gameplay
