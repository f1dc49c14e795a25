#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/receive/ReceiveStrategy.h"

namespace Gameplay {

// Estimates where the opponent will hit the ball that the local player has just hit. The ball is drawn according to
// this estimate, because the match server reports the opponent's planned stroke much later. Runs once per flight.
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

// Removes the estimate of where the opponent will hit the ball, once the opponent has hit it.
class ECSBallEstimateStrokeContactResetSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallEstimateStrokeContactResetSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& remoteBalls;
};

}  // namespace Gameplay
