#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Each serve is set up in a single step. In this step, the game state has the component ECSStartRally (for a new point)
// or ECSRetryServe (after a fault or let). These systems then place the players and remove everything that is left from
// the last rally.

namespace Gameplay {

// Starts the first rally of the game.
class ECSStartRallyWhenGameStartsSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSStartRallyWhenGameStartsSystem(GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& startedGames;
};

// In a new rally, gives the serve to the player whose turn it is.
class ECSStartRallySystem final : public Ecs::IExecuteSystem {
public:
    ECSStartRallySystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>& startedRallies;
};

// After a fault or a let, the same player serves again. This system sets whether it's their first or second serve.
class ECSRetryServeSystem final : public Ecs::IExecuteSystem {
public:
    ECSRetryServeSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& retriedServes;
    const Ecs::Group<GameEntity>& servers;
    const Ecs::Group<GameEntity>& players;
};

// Moves the players to their positions for the serve, and takes the ball out of play.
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

// Adds the component ECSServiceReceiver to the players who are waiting for the serve, and removes it when they start to
// receive the ball.
class ECSServeReceiverStateSystem final : public Ecs::IExecuteSystem {
public:
    ECSServeReceiverStateSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& serveSetups;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& receiving;
};

// When a serve is set up or a toss was missed, requests a broadcast of the states of the ball and all players to every
// player and spectator.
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
