#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "net/session/IMatchServer.h"

// Clients don't simulate the rules. The server sends them a record of the game state whenever it changes at a moment
// that matters, and whenever a connection needs the whole state again.
//
//   request (pre-resync, watcher) ─► record of the current state (resync) ─► message (serializer)

namespace Gameplay {

// Requests a record for a client that joins or rejoins the match.
class ECSGameStatePreResyncSystem final : public Ecs::IExecuteSystem {
public:
    ECSGameStatePreResyncSystem(InputContext& input, RemoteStateContext& remoteState);
    void Execute() override;

private:
    const Ecs::Group<InputEntity>& requests;
    RemoteStateContext& remoteState;
};

// Requests a record for everyone when a rally or serve begins or ends, and when a review, a pause or the end of the
// game begins.
class ECSGameStateWatcherSystem final : public Ecs::ReactiveSystem<GameStateEntity> {
public:
    ECSGameStateWatcherSystem(GameContext& game, RemoteStateContext& remoteState, GameStateContext& gameState);

private:
    bool Filter(GameStateEntity* entity) override;
    void Execute(const Entities& entities) override;

    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& spectators;
    RemoteStateContext& remoteState;
};

class ECSResyncGameStateSystem final : public Ecs::ReactiveSystem<RemoteStateEntity> {
public:
    ECSResyncGameStateSystem(Server::IMatchServer& session, GameStateContext& gameState,
                             RemoteStateContext& remoteState);

private:
    bool Filter(RemoteStateEntity* entity) override;
    void Execute(const Entities& entities) override;
    // Also called between two steps when a client joins, so the client gets one record from before the next step and
    // one from after it.
    void OnResync(int32_t recipientId);

    const Ecs::Group<GameStateEntity>& gameStates;
    RemoteStateContext& remoteState;
    Platform::Subscription resync;
};

class ECSResyncSystems final : public Feature {
public:
    ECSResyncSystems(Server::IMatchServer& session, Contexts& contexts);
};

class ECSGameStateSerializerSystem final : public Ecs::ReactiveSystem<RemoteStateEntity> {
public:
    ECSGameStateSerializerSystem(Server::IMatchServer& session, RemoteStateContext& remoteState);

private:
    bool Filter(RemoteStateEntity* entity) override;
    void Execute(const Entities& entities) override;

    Server::IMatchServer& session;
};

}  // namespace Gameplay
