#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Holds every new call for a while: longer, under official review, when the ball landed close to a line.
class ECSOfficialReviewSystem final : public Ecs::IExecuteSystem {
public:
    ECSOfficialReviewSystem(const GameConfig& config, GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const GameConfig& config;
    const Ecs::Group<GameStateEntity>& newCalls;
    const Ecs::Group<GameEntity>& closeBalls;
};

}  // namespace Gameplay
