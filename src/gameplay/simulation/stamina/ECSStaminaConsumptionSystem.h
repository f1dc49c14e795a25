#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Reduces the stamina of running players while a ball is in play.
class ECSStaminaConsumptionSystem final : public Ecs::IExecuteSystem {
public:
    ECSStaminaConsumptionSystem(const GameConfig& config, GameContext& game);
    void Execute() override;

private:
    float ConsumeStamina(const GameEntity& player) const;

    const GameConfig& config;
    GameContext& game;
    const Ecs::Group<GameEntity>& ballsInPlay;
    const Ecs::Group<GameEntity>& runners;
};

}  // namespace Gameplay
