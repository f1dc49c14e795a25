#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Turns the swipe in a player's stroke info into a stroke: its target, its flight time and its random error. Client and
// server compute the same stroke.
class ECSComputeStrokeSystems final : public Feature {
public:
    ECSComputeStrokeSystems(const GameConfig& config, Contexts& contexts);
};

// Computes the point that a swipe aims at. The longer the swipe, the farther behind the net this point is.
class ECSComputeTargetPositionSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSComputeTargetPositionSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
