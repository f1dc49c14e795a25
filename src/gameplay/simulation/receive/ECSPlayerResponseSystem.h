#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Starts a player's run to the ball when their reaction time is over.
class ECSPlayerResponseSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerResponseSystem(GameContext& game, const GameConfig& config);
    void Execute() override;

private:
    void StartRun(GameEntity& player, float overrun) const;
    float GetSpeedNeeded(const GameEntity& player) const;

    GameContext& game;
    const GameConfig& config;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& balls;
};

}  // namespace Gameplay
