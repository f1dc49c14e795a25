#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Decides how long each new call is shown. If the ball landed close to a line, there is an official review, which takes
// longer.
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
