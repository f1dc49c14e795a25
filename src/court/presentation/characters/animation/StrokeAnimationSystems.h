#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

// A player who expects the ball takes his racket back in time.
class ECSPrepareAnimationSystem final : public Ecs::IExecuteSystem {
public:
    ECSPrepareAnimationSystem(GameContext& game, const GameConfig& config);
    void Execute() override;

private:
    GameContext& game;
    const GameConfig& config;
    const Ecs::Group<GameEntity>&preparing, &idle;
};

// A player who strikes swings, with a trail behind his racket.
class ECSStrokeAnimationSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSStrokeAnimationSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>&striking, &others;
};

}  // namespace Gameplay
