#include "gameplay/sync/server/GameStatePushSystems.h"

#include "ecs/generated/components/core.h"
#include "gameplay/sync/InputKinds.h"
#include "gameplay/sync/state/RemoteStateUtil.h"

namespace Gameplay {

namespace {

void RequestGameState(RemoteStateContext& remoteState, int32_t recipientId) {
    RemoteStateEntity* request = remoteState.CreateEntity();
    request->AddECSResyncRecipient(recipientId);
    request->setECSResyncGameState(true);
}

void CreateGameStateRemoteState(RemoteStateContext& remoteState, const GameStateEntity& gameState,
                                int32_t recipientId) {
    RemoteStateEntity* entity = remoteState.CreateEntity();
    AddCopy<ECSGameStateRemoteStateComponent>(*entity, RemoteStateMatcher::ECSGameStateRemoteState,
                                              RemoteStateUtil::CreateGameStateRemoteState(gameState));
    entity->AddECSResyncRecipient(recipientId);
}

}  // namespace

ECSGameStatePreResyncSystem::ECSGameStatePreResyncSystem(InputContext& input, RemoteStateContext& remoteState)
    : requests(Needs(input.GetGroup(InputMatcher::AllOf(InputMatcher::ECSApproved, InputMatcher::ECSPreResyncInput)))),
      remoteState(remoteState) {}

void ECSGameStatePreResyncSystem::Execute() {
    for (InputEntity* request : requests) RequestGameState(remoteState, request->eCSPreResyncInput().OwnerId);
}

ECSGameStateWatcherSystem::ECSGameStateWatcherSystem(GameContext& game, RemoteStateContext& remoteState,
                                                     GameStateContext& gameState)
    : ReactiveSystem(gameState.GetGroup(GameStateMatcher::ECSStartRally), Ecs::GroupEvent::AddedOrRemoved),
      players(game.GetGroup(GameMatcher::ECSPlayer)),
      spectators(game.GetGroup(GameMatcher::ECSSpectator)),
      remoteState(remoteState) {
    collector.Watch(gameState.GetGroup(GameStateMatcher::ECSServe), Ecs::GroupEvent::AddedOrRemoved);
    collector.Watch(gameState.GetGroup(GameStateMatcher::ECSOfficialReview), Ecs::GroupEvent::Added);
    collector.Watch(gameState.GetGroup(GameStateMatcher::ECSIntermission), Ecs::GroupEvent::Added);
    collector.Watch(gameState.GetGroup(GameStateMatcher::ECSRetryServe), Ecs::GroupEvent::AddedOrRemoved);
    collector.Watch(gameState.GetGroup(GameStateMatcher::ECSEndGame), Ecs::GroupEvent::Added);
}

bool ECSGameStateWatcherSystem::Filter(GameStateEntity* entity) { return entity->isECSGameState(); }

void ECSGameStateWatcherSystem::Execute(const Entities& entities) {
    for (size_t i = 0; i < entities.size(); ++i) {
        for (GameEntity* player : players) RequestGameState(remoteState, player->eCSPlayer().Id);
        for (GameEntity* spectator : spectators) RequestGameState(remoteState, spectator->eCSSpectator().Id);
    }
}

ECSResyncGameStateSystem::ECSResyncGameStateSystem(Server::IMatchServer& session, GameStateContext& gameState,
                                                   RemoteStateContext& remoteState)
    : ReactiveSystem(remoteState.GetGroup(
          RemoteStateMatcher::AllOf(RemoteStateMatcher::ECSResyncGameState, RemoteStateMatcher::ECSResyncRecipient))),
      gameStates(gameState.GetGroup(GameStateMatcher::ECSGameState)),
      remoteState(remoteState),
      resync(session.OnResyncHandler.Add([this](int32_t recipientId) { OnResync(recipientId); })) {}

bool ECSResyncGameStateSystem::Filter(RemoteStateEntity* entity) {
    return entity->isECSResyncGameState() && entity->hasECSResyncRecipient();
}

void ECSResyncGameStateSystem::Execute(const Entities& entities) {
    for (RemoteStateEntity* request : entities) OnResync(request->eCSResyncRecipient().RecipientId);
}

void ECSResyncGameStateSystem::OnResync(int32_t recipientId) {
    for (GameStateEntity* gameState : gameStates) CreateGameStateRemoteState(remoteState, *gameState, recipientId);
}

ECSResyncSystems::ECSResyncSystems(Server::IMatchServer& session, Contexts& contexts)
    : Feature("Server Resync Systems") {
    Add<ECSResyncGameStateSystem>(session, contexts.gameState(), contexts.remoteState());
}

ECSGameStateSerializerSystem::ECSGameStateSerializerSystem(Server::IMatchServer& session,
                                                           RemoteStateContext& remoteState)
    : ReactiveSystem(remoteState.GetGroup(RemoteStateMatcher::AllOf(RemoteStateMatcher::ECSGameStateRemoteState,
                                                                    RemoteStateMatcher::ECSResyncRecipient))),
      session(session) {}

bool ECSGameStateSerializerSystem::Filter(RemoteStateEntity* entity) {
    return entity->hasECSGameStateRemoteState() && entity->hasECSResyncRecipient();
}

void ECSGameStateSerializerSystem::Execute(const Entities& entities) {
    for (RemoteStateEntity* entity : entities) {
        const int32_t recipient = entity->eCSResyncRecipient().RecipientId;
        session.SendGameStateChange(entity->eCSGameStateRemoteState(), {&recipient, 1});
    }
}

}  // namespace Gameplay
