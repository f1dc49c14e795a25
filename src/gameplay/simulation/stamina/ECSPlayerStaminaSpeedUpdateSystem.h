#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// If a player moves while they are waiting for the opponent's stroke, makes this run cost less stamina.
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
