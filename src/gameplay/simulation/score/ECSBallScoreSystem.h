#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Calculates the score of the next stroke when a player starts to receive the ball, or tosses it for a serve.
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
