#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "flight/TrajectoryMath.h"

namespace Gameplay {

struct GameConfig;

// How soon the stroke of a player can land, who strikes that fast at most. The net height is the one to clear.
float GetContextMinTimeToLand(const TrajectoryMath::WorldConstants& constants, Platform::Vector3 strokePoint,
                              Platform::Vector3 target, float maxShotSpeed, float netHeight);

// The faster the swipe, the sooner the ball lands, between what the player's strength and the net allow and
// the longest flight of a match.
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
