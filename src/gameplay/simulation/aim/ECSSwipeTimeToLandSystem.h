#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "flight/TrajectoryMath.h"

namespace Gameplay {

struct GameConfig;

// Returns the shortest time in seconds after which a stroke can land on the target: it must clear netHeight, and may
// not be faster than maxShotSpeed. The result is at most 1.
float GetContextMinTimeToLand(const TrajectoryMath::WorldConstants& constants, Platform::Vector3 strokePoint,
                              Platform::Vector3 target, float maxShotSpeed, float netHeight);

// Computes the flight time of a stroke. The faster the swipe, the sooner the ball lands. The player's strength and the
// net set the shortest time, the match's configuration the longest.
class ECSSwipeTimeToLandSystem final : public Ecs::IExecuteSystem {
public:
    ECSSwipeTimeToLandSystem(const GameConfig& config, GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const GameConfig& config;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>& rules;
};

}  // namespace Gameplay
