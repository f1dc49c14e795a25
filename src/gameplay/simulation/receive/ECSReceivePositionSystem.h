#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/receive/ReceiveStrategy.h"

namespace Gameplay {

// Decides where a player runs to receive the opponent's ball, and when they strike it. If the player can't reach the
// ball, they run towards it as far as possible.
class ECSReceivePositionSystem final : public Ecs::IExecuteSystem {
public:
    // `lookAhead` may still be empty during construction, but must be complete before a player receives the first ball.
    ECSReceivePositionSystem(GameContext& game, InputContext& input, GameStateContext& gameState,
                             ReceiveStrategyWrapper& lookAhead);
    void Execute() override;

private:
    void Receive(GameEntity& player, GameEntity& ball, const GameStateEntity& walkArea, const GameStateEntity& rules);
    FreezeData ReceiveLet(GameEntity& player, GameEntity& ball, const GameStateEntity& walkArea,
                          const GameStateEntity& rules);
    FreezeData ReceiveOverNet(GameEntity& player, GameEntity& ball, const GameStateEntity& walkArea,
                              const GameStateEntity& rules);
    FreezeData FollowBallIntoNet(GameEntity& player, const GameEntity& ball, const GameStateEntity& walkArea);
    void PlanContact(const FreezeData& freeze, GameEntity& ball, GameEntity& player) const;

    GameContext& game;
    InputContext& input;
    GameStateContext& gameState;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>& rules;
    const ConstantMaxReachWrapper maxReach;
    ReceiveStrategy strategy;
};

}  // namespace Gameplay
