#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

// How fast a player's animations play.
class ECSCharacterAnimationSpeedSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSCharacterAnimationSpeedSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
};

// How far a player still runs to the ball.
class ECSRunDistanceSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSRunDistanceSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& runners;
};

// Every serve finds the players as they were at the beginning; a point ends all strokes.
class ECSResetVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSResetVisualSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& characters;
    const Ecs::Group<GameStateEntity>&serveStarts, &points;
};

// What the match's step tells the characters. Later members overwrite what earlier ones wrote.
class ECSCharacterVisualAnimationSystems final : public Feature {
public:
    ECSCharacterVisualAnimationSystems(Contexts& contexts, const GameConfig& config);
};

}  // namespace Gameplay
