#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "flight/TrajectoryMath.h"

namespace Gameplay {

struct GameConfig;

// Returns the shortest flight time to the target in seconds, for a ball that clears netHeight and isn't faster than
// maxShotSpeed. Never returns more than 1, even if such a ball would need longer.
float GetContextMinTimeToLand(const TrajectoryMath::WorldConstants& constants, Platform::Vector3 strokePoint,
                              Platform::Vector3 target, float maxShotSpeed, float netHeight);

// Calculates the flight time of a stroke. The faster the swipe, the sooner the ball lands. The shortest possible time
// depends on the player's strength and the height of the net, and the longest on the match's settings.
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
