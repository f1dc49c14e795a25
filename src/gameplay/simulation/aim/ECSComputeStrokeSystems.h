#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Turns each player's swipe into a stroke: calculates the target, the flight time and the random error of the shot, and
// stores them in the player's ECSStrokeInfo. Client and server run the same calculation.
class ECSComputeStrokeSystems final : public Feature {
public:
    ECSComputeStrokeSystems(const GameConfig& config, Contexts& contexts);
};

// Calculates the point that a swipe aims at. The longer the swipe, the farther behind the net this point is.
class ECSComputeTargetPositionSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSComputeTargetPositionSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
