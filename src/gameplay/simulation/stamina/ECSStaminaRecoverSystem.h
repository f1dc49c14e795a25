#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Restores part of the players' stamina before every serve. Runs only on the match server, which sends the new stamina
// to the clients.
class ECSStaminaRecoverSystem final : public Ecs::IExecuteSystem {
public:
    ECSStaminaRecoverSystem(const GameConfig& config, GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const GameConfig& config;
    const Ecs::Group<GameStateEntity>& serves;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
