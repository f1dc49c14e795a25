#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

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
