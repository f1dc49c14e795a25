#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "net/messages/StateMessages.h"
#include "net/session/IMatchServer.h"
#include "platform/wire/NetworkWriter.h"

// Sends the states that were requested during a step of the match server. A request names a ball or a player, and one
// recipient. The current state is sent, unless the request already contains the bytes of an earlier state.

namespace Gameplay {

// Adds a writer to the request. The caller must write the bytes that will be sent instead of the current state.
Platform::NetworkWriter& AddNetworkWriter(RemoteStateEntity& request);

class ECSBallStateSerializerSystem final : public Ecs::ReactiveSystem<RemoteStateEntity> {
public:
    ECSBallStateSerializerSystem(Server::IMatchServer& session, GameContext& game, RemoteStateContext& remoteState);

private:
    bool Filter(RemoteStateEntity* entity) override;
    void Execute(const Entities& entities) override;
    void Send(const Platform::NetworkWriter& state, int32_t recipient);

    Server::IMatchServer& session;
    GameContext& game;
    Platform::NetworkWriter writer;
    Server::StateChangeBallMessage message;
};

// Sends the states of players. Each message begins with a flag that tells the client whether to discard its
// predictions.
class ECSPlayerStateSerializerSystem final : public Ecs::ReactiveSystem<RemoteStateEntity> {
public:
    ECSPlayerStateSerializerSystem(Server::IMatchServer& session, GameContext& game, RemoteStateContext& remoteState);

private:
    bool Filter(RemoteStateEntity* entity) override;
    void Execute(const Entities& entities) override;
    void OnResync(int32_t recipient);
    void SendPlayer(const GameEntity& player, bool wipeout, int32_t recipient);
    void Send(const Platform::NetworkWriter& state, int32_t recipient);

    Server::IMatchServer& session;
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
    Platform::NetworkWriter writer;
    Server::StateChangePlayerMessage message;
    Platform::Subscription resync;
};

class ECSServerSerializerSystems final : public Feature {
public:
    ECSServerSerializerSystems(Server::IMatchServer& session, Contexts& contexts);
};

// Saves the ball's state at the moment when a racket hits it, to send exactly this state to everyone.
class ECSBallStateWatcherSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallStateWatcherSystem(GameContext& game, RemoteStateContext& remoteState);
    void Execute() override;

private:
    void ScheduleBallStateBroadcast(const GameEntity& ball, int32_t recipient);

    GameContext& game;
    RemoteStateContext& remoteState;
    const Ecs::Group<GameEntity>& collisions;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& spectators;
};

// Keeps an entity in the world for each spectator.
class ECSSpectatorJoinSystem final : public Ecs::ISystem {
public:
    ECSSpectatorJoinSystem(Server::IMatchServer& session, GameContext& game);

private:
    Platform::Subscription joined;
    Platform::Subscription left;
};

// Destroys the requests that were carried out and, on a client, the states that were applied.
class ECSStateCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSStateCleanupSystem(RemoteStateContext& remoteState);
    void Execute() override;

private:
    const Ecs::Group<RemoteStateEntity>& done;
};

// Sends emoji to the other players in separate messages. No world uses this system, because an emoji is already part of
// its player's state.
class ECSEmojiSerializerSystem final : public Ecs::ReactiveSystem<InputEntity> {
public:
    ECSEmojiSerializerSystem(Server::IMatchServer& session, InputContext& input, GameContext& game);

private:
    bool Filter(InputEntity* entity) override;
    void Execute(const Entities& entities) override;

    Server::IMatchServer& session;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
