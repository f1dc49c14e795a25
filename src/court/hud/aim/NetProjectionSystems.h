#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Once the player has started a stroke, draws only the part of their error ring that is in bounds.
class ECSLocalPlayerRandomPolarNetInboundsSystem final : public Ecs::IExecuteSystem {
public:
    ECSLocalPlayerRandomPolarNetInboundsSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    GameContext& game;
    GameStateContext& gameState;
    const Ecs::Group<GameEntity>& players;
};

// Shows which part of the error ring is in the net's shadow: the area that the ball can't reach, because the net is in
// the way.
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
