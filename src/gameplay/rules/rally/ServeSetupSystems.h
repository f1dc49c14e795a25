#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Every serve begins with one step in which the game state says who serves (ECSStartRally for a new point,
// ECSRetryServe for the same one again). In it these systems put everybody in place and wipe what the last
// rally left behind.

namespace Gameplay {

// The first point of the game.
class ECSStartRallyWhenGameStartsSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSStartRallyWhenGameStartsSystem(GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& startedGames;
};

// Makes the server of a new point.
class ECSStartRallySystem final : public Ecs::IExecuteSystem {
public:
    ECSStartRallySystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>& startedRallies;
};

// Keeps the server and tells him which serve it is.
class ECSRetryServeSystem final : public Ecs::IExecuteSystem {
public:
    ECSRetryServeSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& retriedServes;
    const Ecs::Group<GameEntity>& servers;
    const Ecs::Group<GameEntity>& players;
};

// Puts the players in their places for the serve, and the ball out of play.
class ECSServePositionEnforceSystem final : public Ecs::IExecuteSystem {
public:
    ECSServePositionEnforceSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& serveSetups;
    const Ecs::Group<GameEntity>& servers;
    const Ecs::Group<GameEntity>& receivers;
    const Ecs::Group<GameEntity>& balls;
};

// Marks who waits for the serve, until he begins to receive the ball.
class ECSServeReceiverStateSystem final : public Ecs::IExecuteSystem {
public:
    ECSServeReceiverStateSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& serveSetups;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& receiving;
};

// Asks for a push of all players and the ball to everybody.
class ECSServeStateBroadcastSystem final : public Ecs::IExecuteSystem {
public:
    ECSServeStateBroadcastSystem(GameContext& game, GameStateContext& gameState, RemoteStateContext& remoteState);
    void Execute() override;

private:
    void RequestAll(int32_t recipientId, bool wipeout) const;

    RemoteStateContext& remoteState;
    const Ecs::Group<GameStateEntity>& serveSetups;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& spectators;
    const Ecs::Group<GameEntity>& balls;
};

}  // namespace Gameplay
