/*
 * Declares a system that keeps no state between runs except the handicap component on the players.
 */
#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Reduces the running speed of tired players.
class ECSLowStaminaEffectSystem final : public Ecs::IExecuteSystem {
public:
    ECSLowStaminaEffectSystem(const GameConfig& config, GameContext& game);
    void Execute() override;

private:
    float GetHandicap(const GameEntity& player) const;

    // Held by reference, so the configuration must outlive this system.
    const GameConfig& config;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
