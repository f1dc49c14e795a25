#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// When a player's swing is over, starts their planned walk to the position where they wait for the opponent's stroke.
class ECSPlayerAutomaticWalkSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerAutomaticWalkSystem(GameContext& game, const GameConfig& config);
    void Execute() override;

private:
    const GameConfig& config;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
