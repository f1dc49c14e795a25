#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Reduces the stamina cost of running for a player who is waiting for the opponent's stroke.
class ECSPlayerStaminaSpeedUpdateSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerStaminaSpeedUpdateSystem(InputContext& input, GameContext& game, GameStateContext& gameState,
                                      const GameConfig& config);
    void Execute() override;

private:
    InputContext& input;
    const GameConfig& config;
    const Ecs::Group<GameStateEntity>& rules;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
