#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Counts down the time until the opponent strikes the ball. Ends the countdown at 0, or when the player's movement is
// locked because they receive or serve a ball.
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
