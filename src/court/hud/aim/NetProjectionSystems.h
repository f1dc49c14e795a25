#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Marks where the player's stroke must land, once he has one under way.
class ECSLocalPlayerRandomPolarNetInboundsSystem final : public Ecs::IExecuteSystem {
public:
    ECSLocalPlayerRandomPolarNetInboundsSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    GameContext& game;
    GameStateContext& gameState;
    const Ecs::Group<GameEntity>& players;
};

// Shows how much of the error lies behind the net's shadow, where no ball can land.
class ECSLocalPlayerTrajectoryTargetNetPositionSystem final : public Ecs::IExecuteSystem {
public:
    ECSLocalPlayerTrajectoryTargetNetPositionSystem(GameContext& game, GameStateContext& gameState,
                                                    const GameConfig& config);
    void Execute() override;

private:
    void Project(const GameEntity& player, const GameStateEntity& court, const Platform::Rect& inbounds) const;

    GameContext& game;
    GameStateContext& gameState;
    const GameConfig& config;
    const Ecs::Group<GameEntity>&savedStrokes, &aiming, &configurations;
    const Ecs::Group<GameStateEntity>& courts;
};

}  // namespace Gameplay
