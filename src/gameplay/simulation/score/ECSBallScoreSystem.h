#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Grades the coming stroke when a player commits to receive the ball, and the serve when the ball is tossed.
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
