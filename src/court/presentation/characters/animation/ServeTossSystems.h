#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

// Plans the path of the tossed ball from the server's hand to the racket, when the server lets go of the ball.
class ECSThrowAnimationSystem final : public Ecs::IExecuteSystem {
public:
    ECSThrowAnimationSystem(const GameConfig& config, GameContext& game);
    void Execute() override;

private:
    void Toss(GameEntity& server) const;

    const GameConfig& config;
    GameContext& game;
    const Ecs::Group<GameEntity>& serving;
};

// Removes the planned path once there is no ball to be served any more.
class ECSThrowAnimationCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSThrowAnimationCleanupSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& tossed;
    const Ecs::Group<GameEntity>& ballsToServe;
};

}  // namespace Gameplay
