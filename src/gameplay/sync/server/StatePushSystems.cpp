#include "gameplay/sync/server/StatePushSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "gameplay/sync/server/GameStatePushSystems.h"
#include "gameplay/sync/state/EntityNetworkSerializer.h"

namespace Gameplay {

Platform::NetworkWriter& AddNetworkWriter(RemoteStateEntity& request) {
    constexpr int index = RemoteStateComponentsLookup::ECSNetworkWriter;
    auto* component = static_cast<ECSNetworkWriterComponent*>(request.MakeComponent(index));
    // A recycled component still has a writer, which can be used again.
    if (!component->writer) component->writer = std::make_shared<Platform::NetworkWriter>();
    component->writer->Clear();
    request.AddComponent(index, component);
    return *component->writer;
}

ECSBallStateSerializerSystem::ECSBallStateSerializerSystem(Server::IMatchServer& session, GameContext& game,
                                                           RemoteStateContext& remoteState)
    : ReactiveSystem(remoteState.GetGroup(
          RemoteStateMatcher::AllOf(RemoteStateMatcher::ECSResyncBall, RemoteStateMatcher::ECSResyncRecipient))),
      session(session),
      game(game) {}

bool ECSBallStateSerializerSystem::Filter(RemoteStateEntity* entity) {
    return entity->hasECSResyncBall() && entity->hasECSResyncRecipient();
}

void ECSBallStateSerializerSystem::Execute(const Entities& entities) {
    for (RemoteStateEntity* request : entities) {
        const int32_t recipient = request->eCSResyncRecipient().RecipientId;
        if (request->hasECSNetworkWriter()) {
            Send(*request->eCSNetworkWriter().writer, recipient);
            continue;
        }
        for (GameEntity* ball : game.GetEntitiesWithECSBall(request->eCSResyncBall().Id)) {
            writer.Clear();
            EntityNetworkSerializer::Serialize(*ball, writer);
            Send(writer, recipient);
        }
    }
}

void ECSBallStateSerializerSystem::Send(const Platform::NetworkWriter& state, int32_t recipient) {
    message.Data.assign(state.Bytes().begin(), state.Bytes().end());
    session.SendBallStateChange(message, {&recipient, 1});
}

ECSPlayerStateSerializerSystem::ECSPlayerStateSerializerSystem(Server::IMatchServer& session, GameContext& game,
                                                               RemoteStateContext& remoteState)
    : ReactiveSystem(remoteState.GetGroup(
          RemoteStateMatcher::AllOf(RemoteStateMatcher::ECSResyncPlayer, RemoteStateMatcher::ECSResyncRecipient))),
      session(session),
      game(game),
      players(game.GetGroup(GameMatcher::ECSPlayer)),
      resync(session.OnResyncHandler.Add([this](int32_t recipient) { OnResync(recipient); })) {}

bool ECSPlayerStateSerializerSystem::Filter(RemoteStateEntity* entity) {
    return entity->hasECSResyncPlayer() && entity->hasECSResyncRecipient();
}

void ECSPlayerStateSerializerSystem::Execute(const Entities& entities) {
    for (RemoteStateEntity* request : entities) {
        const int32_t recipient = request->eCSResyncRecipient().RecipientId;
        if (request->hasECSNetworkWriter()) {
            Send(*request->eCSNetworkWriter().writer, recipient);
            continue;
        }
        for (GameEntity* player : game.GetEntitiesWithECSPlayer(request->eCSResyncPlayer().Id)) {
            SendPlayer(*player, request->isECSWipeout(), recipient);
        }
    }
}

void ECSPlayerStateSerializerSystem::OnResync(int32_t recipient) {
    for (GameEntity* player : players) SendPlayer(*player, true, recipient);
}

void ECSPlayerStateSerializerSystem::SendPlayer(const GameEntity& player, bool wipeout, int32_t recipient) {
    writer.Clear();
    writer.WriteBool(wipeout);
    EntityNetworkSerializer::Serialize(player, writer);
    Send(writer, recipient);
}

void ECSPlayerStateSerializerSystem::Send(const Platform::NetworkWriter& state, int32_t recipient) {
    message.Data.assign(state.Bytes().begin(), state.Bytes().end());
    session.SendPlayerStateChange(message, {&recipient, 1});
}

ECSServerSerializerSystems::ECSServerSerializerSystems(Server::IMatchServer& session, Contexts& contexts)
    : Feature("Server Serializer Systems") {
    Add<ECSBallStateSerializerSystem>(session, contexts.game(), contexts.remoteState());
    Add<ECSPlayerStateSerializerSystem>(session, contexts.game(), contexts.remoteState());
    Add<ECSGameStateSerializerSystem>(session, contexts.remoteState());
}

ECSBallStateWatcherSystem::ECSBallStateWatcherSystem(GameContext& game, RemoteStateContext& remoteState)
    : game(game),
      remoteState(remoteState),
      collisions(Needs(game.GetGroup(GameMatcher::ECSStrokeCollision))),
      players(game.GetGroup(GameMatcher::ECSPlayer)),
      spectators(game.GetGroup(GameMatcher::ECSSpectator)) {}

void ECSBallStateWatcherSystem::Execute() {
    for (GameEntity* collision : collisions) {
        for (GameEntity* ball : game.GetEntitiesWithECSBall(collision->eCSStrokeCollision().BallId)) {
            for (GameEntity* player : players) ScheduleBallStateBroadcast(*ball, player->eCSPlayer().Id);
            for (GameEntity* spectator : spectators) ScheduleBallStateBroadcast(*ball, spectator->eCSSpectator().Id);
        }
    }
}

void ECSBallStateWatcherSystem::ScheduleBallStateBroadcast(const GameEntity& ball, int32_t recipient) {
    RemoteStateEntity* request = remoteState.CreateEntity();
    EntityNetworkSerializer::Serialize(ball, AddNetworkWriter(*request));
    request->AddECSResyncRecipient(recipient);
    request->AddECSResyncBall(ball.eCSBall().Id);
}

ECSSpectatorJoinSystem::ECSSpectatorJoinSystem(Server::IMatchServer& session, GameContext& game)
    : joined(session.OnSpectatorJoinHandler.Add(
          [&game](int32_t spectatorId) { game.CreateEntity()->AddECSSpectator(spectatorId); })),
      left(session.OnSpectatorLeftHandler.Add([&game](int32_t spectatorId) {
          for (GameEntity* spectator : game.GetEntitiesWithECSSpectator(spectatorId)) spectator->Destroy();
      })) {}

ECSStateCleanupSystem::ECSStateCleanupSystem(RemoteStateContext& remoteState)
    : done(Needs(remoteState.GetGroup(
          RemoteStateMatcher::AnyOf(RemoteStateMatcher::ECSProcessed, RemoteStateMatcher::ECSResyncRecipient)))) {}

void ECSStateCleanupSystem::Execute() {
    for (RemoteStateEntity* entity : done) entity->Destroy();
}

ECSEmojiSerializerSystem::ECSEmojiSerializerSystem(Server::IMatchServer& session, InputContext& input,
                                                   GameContext& game)
    : ReactiveSystem(input.GetGroup(InputMatcher::ECSEmojiInput)),
      session(session),
      players(game.GetGroup(GameMatcher::ECSPlayer)) {}

bool ECSEmojiSerializerSystem::Filter(InputEntity* entity) { return entity->hasECSEmojiInput(); }

void ECSEmojiSerializerSystem::Execute(const Entities& entities) {
    for (InputEntity* entity : entities) {
        const ECSEmojiInputComponent emoji = entity->eCSEmojiInput();
        std::vector<int32_t> others;
        for (GameEntity* player : players) {
            if (player->eCSPlayer().Id != emoji.OwnerId) others.push_back(player->eCSPlayer().Id);
        }
        session.SendEmoji(emoji, others);
    }
}

}  // namespace Gameplay
