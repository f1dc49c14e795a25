#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "platform/loop/Time.h"

namespace Gameplay {

// Sets the animation of the legs: running, side-stepping, walking or waiting.
class ECSLegsVisualAnimationSystem final : public Ecs::IExecuteSystem {
public:
    ECSLegsVisualAnimationSystem(const GameConfig& config, GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    void MoveLegs(const GameEntity& player) const;

    const GameConfig& config;
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>& finishedRallies;
};

// Gradually turns each player to face the direction in which they run or look.
class ECSPlayerOrientationVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerOrientationVisualSystem(GameContext& game, const GameConfig& config);
    void Execute() override;

private:
    const GameConfig& config;
    const Ecs::Group<GameEntity>& players;
};

// Interpolates the players' visible positions between two steps of the match.
class ECSPlayerMovementVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerMovementVisualSystem(const Platform::Time& time, GameContext& game);
    void Execute() override;

private:
    const Platform::Time& time;
    GameContext& game;
    const Ecs::Group<GameEntity>&standing, &moving, &misplaced;
};

// Moves players immediately to the position in their ECSTeleportVisual component.
class ECSTeleportPlayerSystem final : public Ecs::ReactiveSystem<GameEntity> {
public:
    explicit ECSTeleportPlayerSystem(GameContext& game);

protected:
    bool Filter(GameEntity* player) override;
    void Execute(const Entities& players) override;
};

}  // namespace Gameplay
