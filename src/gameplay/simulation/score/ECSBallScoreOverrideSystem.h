#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Puts a fixed score (a catch skill, a tutorial) in the place of the computed one, which stays as the original.
class ECSBallScoreOverrideSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallScoreOverrideSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<InputEntity>& throws;
    const Ecs::Group<InputEntity>& receives;
};

}  // namespace Gameplay
