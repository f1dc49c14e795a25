#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "net/session/IMatchServer.h"

// Clients don't simulate the rules. Instead, the match server sends them a record of the game state at important
// changes, and whenever a client joins or rejoins. The systems in parentheses carry out the three steps:
//
//   request (PreResync or Watcher) ─► record of the current state (Resync) ─► message (Serializer)

namespace Gameplay {

// Requests a record of the game state for a client that joins or rejoins the match.
class ECSGameStatePreResyncSystem final : public Ecs::IExecuteSystem {
public:
    ECSGameStatePreResyncSystem(InputContext& input, RemoteStateContext& remoteState);
    void Execute() override;

private:
    const Ecs::Group<InputEntity>& requests;
    RemoteStateContext& remoteState;
};

// Requests a record of the game state for all clients when a rally or serve begins or ends, when a review or pause
// begins, and when the game ends.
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
    // Creates a record of the game state for one client. When a client joins, this is called at once and again in the
    // next step, so the client gets two records.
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
