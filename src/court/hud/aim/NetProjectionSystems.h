#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Clips a player's error ring to the area that is in bounds, as soon as the player has started a stroke. The ring shows
// how far the stroke can miss its target.
class ECSLocalPlayerRandomPolarNetInboundsSystem final : public Ecs::IExecuteSystem {
public:
    ECSLocalPlayerRandomPolarNetInboundsSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    GameContext& game;
    GameStateContext& gameState;
    const Ecs::Group<GameEntity>& players;
};

// Marks the part of the error ring that the ball can't reach, because the net is in the way. The error ring shows where
// the stroke may land.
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
