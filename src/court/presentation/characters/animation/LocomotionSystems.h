#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "platform/loop/Time.h"

namespace Gameplay {

// Tells the legs what they do: run, step aside, walk or wait.
class ECSLegsVisualAnimationSystem final : public Ecs::IExecuteSystem {
public:
    ECSLegsVisualAnimationSystem(const GameConfig& config, GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    void MoveLegs(const GameEntity& player) const;

    const GameConfig& config;
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>& ralliesUnderWay;
};

// Turns players where they go or look, a little every frame.
class ECSPlayerOrientationVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerOrientationVisualSystem(GameContext& game, const GameConfig& config);
    void Execute() override;

private:
    const GameConfig& config;
    const Ecs::Group<GameEntity>& players;
};

// Lets them glide from one step of the match to the next.
class ECSPlayerMovementVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerMovementVisualSystem(const Platform::Time& time, GameContext& game);
    void Execute() override;

private:
    const Platform::Time& time;
    GameContext& game;
    const Ecs::Group<GameEntity>&standing, &moving, &misplaced;
};

// Puts players elsewhere at once.
class ECSTeleportPlayerSystem final : public Ecs::ReactiveSystem<GameEntity> {
public:
    explicit ECSTeleportPlayerSystem(GameContext& game);

protected:
    bool Filter(GameEntity* player) override;
    void Execute(const Entities& players) override;
};

}  // namespace Gameplay
