#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Starts the pause before the next serve when a fault, let or point has been shown long enough.
class ECSIntermissionSystem final : public Ecs::IExecuteSystem {
public:
    ECSIntermissionSystem(const GameConfig& config, GameStateContext& gameState);
    void Execute() override;

private:
    void AddIntermission(GameStateEntity& gameState) const;

    const GameConfig& config;
    const Ecs::Group<GameStateEntity>& reviewed;
    const Ecs::Group<GameStateEntity>& notReviewed;
    const Ecs::Group<GameStateEntity>& cleared;
};

}  // namespace Gameplay
