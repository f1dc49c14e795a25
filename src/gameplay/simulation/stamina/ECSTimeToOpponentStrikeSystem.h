#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Gives a player who has struck the time that he has until the opponent strikes.
class ECSTimeToOpponentStrikeSystem final : public Ecs::IExecuteSystem {
public:
    ECSTimeToOpponentStrikeSystem(InputContext& input, GameContext& game);
    void Execute() override;

private:
    InputContext& input;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
