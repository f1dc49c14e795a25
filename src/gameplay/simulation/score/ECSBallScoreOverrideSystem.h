#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Replaces the calculated accuracy score with a fixed score if the player's racket string or a tutorial has set one.
// `ScoreOriginal` keeps the calculated score.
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
