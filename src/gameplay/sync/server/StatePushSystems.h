#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "net/messages/StateMessages.h"
#include "net/session/IMatchServer.h"
#include "platform/wire/NetworkWriter.h"

// Sends the states that were requested during a server's step. A request names a ball or a player and one
// recipient. It is live, and sends the state as it is now, or prepared, and carries the bytes of an earlier moment.

namespace Gameplay {

// Makes the request a prepared one; the bytes are to be written into the result.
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

// A player's message begins with a flag: whether the client shall forget what it has predicted.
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

// Prepares the ball for everybody as it is at the moment at which a racket meets it.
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

// The world knows its spectators by an entity each.
class ECSSpectatorJoinSystem final : public Ecs::ISystem {
public:
    ECSSpectatorJoinSystem(Server::IMatchServer& session, GameContext& game);

private:
    Platform::Subscription joined;
    Platform::Subscription left;
};

// Ends what was sent, and on a client what was applied.
class ECSStateCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSStateCleanupSystem(RemoteStateContext& remoteState);
    void Execute() override;

private:
    const Ecs::Group<RemoteStateEntity>& done;
};

// Relays emoji by messages of their own. No world does so: an emoji is part of its player's state.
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
