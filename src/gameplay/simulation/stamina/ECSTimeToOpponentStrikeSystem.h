#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Copies the time until the opponent's stroke from the player's input to the player entity.
class ECSTimeToOpponentStrikeSystem final : public Ecs::IExecuteSystem {
public:
    ECSTimeToOpponentStrikeSystem(InputContext& input, GameContext& game);
    void Execute() override;

private:
    InputContext& input;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
