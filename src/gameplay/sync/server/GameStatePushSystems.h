#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "net/session/IMatchServer.h"

// Clients do not simulate the rules. They are sent a record of the game state whenever it changes at a moment
// that matters, and whenever a connection needs all of it again.
//
//   who wants one (pre-resync, watcher) ─► the record at this moment (resync) ─► the message (serializer)

namespace Gameplay {

// A connection that comes (back) into the match wants a record.
class ECSGameStatePreResyncSystem final : public Ecs::IExecuteSystem {
public:
    ECSGameStatePreResyncSystem(InputContext& input, RemoteStateContext& remoteState);
    void Execute() override;

private:
    const Ecs::Group<InputEntity>& requests;
    RemoteStateContext& remoteState;
};

// Everybody wants one when a rally or a serve begins or ends, and when a review, a pause or the end begins.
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
    // Comes between two steps, so the newcomer gets a record of before the next step and one of after it.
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
