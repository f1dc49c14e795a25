#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Turns the swipe in a player's stroke info into a stroke: where it aims, how long the ball flies, and how it
// strays. Client and server compute alike.
class ECSComputeStrokeSystems final : public Feature {
public:
    ECSComputeStrokeSystems(const GameConfig& config, Contexts& contexts);
};

// The longer the swipe, the farther behind the net it aims.
class ECSComputeTargetPositionSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSComputeTargetPositionSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
