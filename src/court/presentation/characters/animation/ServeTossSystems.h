#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

// Plans the way of the ball from the server's hand to his racket, at the moment in which he lets it go.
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

// Forgets the toss once its ball was struck, or is not to be served any more.
class ECSThrowAnimationCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSThrowAnimationCleanupSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& tossed;
    const Ecs::Group<GameEntity>& ballsToServe;
};

}  // namespace Gameplay
