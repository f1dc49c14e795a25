#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// The server must strike the serve in time, or it is a fault. The countdown is the game state's own.

namespace Gameplay {

struct GameConfig;

// Ends the wait when the serve was struck or called.
class ECSServeTimeoutCancelSystem final : public Ecs::IExecuteSystem {
public:
    ECSServeTimeoutCancelSystem(InputContext& input, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<InputEntity>& strokes;
    const Ecs::Group<GameStateEntity>& serves;
    const Ecs::Group<GameStateEntity>& calledServes;
};

// Calls the fault, on the second serve the point for the others.
class ECSServeTimeoutSystem final : public Ecs::IExecuteSystem {
public:
    ECSServeTimeoutSystem(GameContext& game, GameStateContext& gameState, TimeoutContext& timeout);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameStateEntity>& expiredServes;
    const Ecs::Group<TimeoutEntity>& flightTimeouts;
};

// Begins the wait in the step that sets up a serve.
class ECSServeTimeoutCreateSystem final : public Ecs::IExecuteSystem {
public:
    ECSServeTimeoutCreateSystem(const GameConfig& config, GameContext& game, GameStateContext& gameState);
    void Execute() override;

    float GetServeTimeout() const;  // seconds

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
