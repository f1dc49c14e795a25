#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Players catch their breath before every serve. For server worlds: the clients learn the values from them.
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
