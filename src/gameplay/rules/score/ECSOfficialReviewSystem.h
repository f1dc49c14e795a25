#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Decides how long a new fault, let or point is shown. If the ball landed close to a line, the call is shown longer,
// because there is an official review.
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
