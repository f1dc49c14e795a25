#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

// When the serving player lets go of the ball, plans the ball's path from the hand to the racket.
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

// Removes the planned path of the toss once the serve is over.
class ECSThrowAnimationCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSThrowAnimationCleanupSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& tossed;
    const Ecs::Group<GameEntity>& ballsToServe;
};

}  // namespace Gameplay
