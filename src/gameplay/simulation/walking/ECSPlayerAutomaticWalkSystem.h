#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Starts a player's planned walk to their waiting position when their swing is over.
class ECSPlayerAutomaticWalkSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerAutomaticWalkSystem(GameContext& game, const GameConfig& config);
    void Execute() override;

private:
    const GameConfig& config;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
