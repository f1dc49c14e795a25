#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Turns a player's swipe into a stroke, which is stored in their stroke info: calculates its target, its flight time
// and its random error. Client and server compute the same stroke.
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
