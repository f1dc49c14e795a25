#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Starts the run to the ball once the player has reacted to the opponent's stroke.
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
