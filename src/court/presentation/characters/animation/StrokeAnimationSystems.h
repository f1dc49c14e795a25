#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

// Makes a player swing the racket back early enough to hit the incoming ball.
class ECSPrepareAnimationSystem final : public Ecs::IExecuteSystem {
public:
    ECSPrepareAnimationSystem(GameContext& game, const GameConfig& config);
    void Execute() override;

private:
    GameContext& game;
    const GameConfig& config;
    const Ecs::Group<GameEntity>&preparing, &idle;
};

// Makes a player swing during a stroke, with a trail behind the racket.
class ECSStrokeAnimationSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSStrokeAnimationSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>&striking, &others;
};

}  // namespace Gameplay
