#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Takes the time until the opponent's stroke from the player's input, and stores it in the player.
class ECSTimeToOpponentStrikeSystem final : public Ecs::IExecuteSystem {
public:
    ECSTimeToOpponentStrikeSystem(InputContext& input, GameContext& game);
    void Execute() override;

private:
    InputContext& input;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
