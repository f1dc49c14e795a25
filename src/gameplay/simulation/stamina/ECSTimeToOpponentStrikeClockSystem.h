#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Counts down the time until the opponent strikes. Removes the countdown when it reaches 0, or when the player's
// movement is locked.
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
