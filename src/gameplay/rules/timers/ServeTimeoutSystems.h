#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// A player who takes too long to serve commits a fault. The timer for this is a component of the game state entity.

namespace Gameplay {

struct GameConfig;

// Stops the serve timer when the player serves, or when a fault or point is called.
class ECSServeTimeoutCancelSystem final : public Ecs::IExecuteSystem {
public:
    ECSServeTimeoutCancelSystem(InputContext& input, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<InputEntity>& strokes;
    const Ecs::Group<GameStateEntity>& serves;
    const Ecs::Group<GameStateEntity>& calledServes;
};

// When the serve timer expires, calls a fault. If this was the second serve, gives the point to the opponent instead.
class ECSServeTimeoutSystem final : public Ecs::IExecuteSystem {
public:
    ECSServeTimeoutSystem(GameContext& game, GameStateContext& gameState, TimeoutContext& timeout);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameStateEntity>& expiredServes;
    const Ecs::Group<TimeoutEntity>& flightTimeouts;
};

// Starts the serve timer in the step in which a serve is set up.
class ECSServeTimeoutCreateSystem final : public Ecs::IExecuteSystem {
public:
    ECSServeTimeoutCreateSystem(const GameConfig& config, GameContext& game, GameStateContext& gameState);
    void Execute() override;

    float GetServeTimeout() const;  // in seconds

private:
    const GameConfig& config;
    const Ecs::Group<GameStateEntity>& serveSetups;
    const Ecs::Group<GameEntity>& servers;
    const Ecs::Group<GameEntity>& bots;
};

class ECSServeTimeoutSystems final : public Feature {
public:
    ECSServeTimeoutSystems(const GameConfig& config, Contexts& contexts);
};

}  // namespace Gameplay
