#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/receive/ReceiveStrategy.h"

namespace Gameplay {

// Sends the player who has seen the opponent's stroke to where he will meet the ball, or as near to it as he comes,
// and plans their contact.
class ECSReceivePositionSystem final : public Ecs::IExecuteSystem {
public:
    // The look-ahead world need not be ready before the first receive.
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
