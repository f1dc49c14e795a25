#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/receive/ReceiveStrategy.h"

namespace Gameplay {

// Guesses where the opponent will meet the ball that this client has just struck, long before his own plan arrives.
// Once for each flight; the ball is drawn by it.
class ECSBallEstimateStrokeContactSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallEstimateStrokeContactSystem(GameContext& game, GameStateContext& gameState,
                                       ReceiveStrategyWrapper& lookAhead);
    void Execute() override;

private:
    void Estimate(GameEntity& ball, const GameEntity& receiver);
    FreezeData Ask(const GameEntity& receiver, GameEntity& ball, const GameStateEntity& walkArea,
                   const GameStateEntity& match);
    bool IsPlayed(const GameEntity& ball, int32_t ticks) const;

    GameContext& game;
    GameStateContext& gameState;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameStateEntity>& rules;
    const ConstantMaxReachWrapper maxReach;
    ReceiveStrategy strategy;
};

// Forgets the guess once the other side has the ball.
class ECSBallEstimateStrokeContactResetSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallEstimateStrokeContactResetSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& remoteBalls;
};

}  // namespace Gameplay
