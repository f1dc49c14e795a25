#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// After each stroke of the local player, creates an input that contains the time until the opponent will strike the
// ball.
class ECSTimeToOpponentStrikeInputCreatorSystem final : public Ecs::IExecuteSystem {
public:
    ECSTimeToOpponentStrikeInputCreatorSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    GameContext& game;
    InputContext& input;
    const Ecs::Group<GameEntity>& strikers;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& collisions;
};

}  // namespace Gameplay
