#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Calculates the accuracy score of a player's next stroke when they start to receive the ball, or toss it for a serve.
class ECSBallScoreSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallScoreSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<InputEntity>& throws;
    const Ecs::Group<InputEntity>& receives;
};

}  // namespace Gameplay
