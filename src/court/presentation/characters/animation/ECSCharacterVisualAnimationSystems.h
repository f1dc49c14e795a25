#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

// Sets how fast a player's animations play, to match the player's running speed or current stroke.
class ECSCharacterAnimationSpeedSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSCharacterAnimationSpeedSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
};

// Sets the animator's parameter for the distance that the player runs to the ball.
class ECSRunDistanceSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSRunDistanceSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& runners;
};

// Resets the characters' animations before each serve, and ends all stroke animations when a point is scored.
class ECSResetVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSResetVisualSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& characters;
    const Ecs::Group<GameStateEntity>&serveStarts, &points;
};

// Updates the characters' animators in each step of the match. The order matters, because later systems overwrite
// parameters that earlier ones have set.
class ECSCharacterVisualAnimationSystems final : public Feature {
public:
    ECSCharacterVisualAnimationSystems(Contexts& contexts, const GameConfig& config);
};

}  // namespace Gameplay
