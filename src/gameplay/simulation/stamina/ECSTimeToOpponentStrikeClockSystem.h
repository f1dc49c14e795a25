#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Counts down to the opponent's stroke, and stops when the player himself is about to strike.
class ECSTimeToOpponentStrikeClockSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSTimeToOpponentStrikeClockSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& waiting;
    const Ecs::Group<GameEntity>& locked;
};

}  // namespace Gameplay
