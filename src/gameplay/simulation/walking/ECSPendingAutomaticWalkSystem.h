#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// When a player strikes, plans where they will wait for the opponent's stroke, depending on where the shot will bounce.
class ECSPendingAutomaticWalkSystem final : public Ecs::IExecuteSystem {
public:
    ECSPendingAutomaticWalkSystem(const GameConfig& config, GameContext& game);
    void Execute() override;

private:
    void PlanWalk(GameEntity& player, const GameEntity& ball) const;

    const GameConfig& config;
    GameContext& game;
    const Ecs::Group<GameEntity>& collisions;
};

}  // namespace Gameplay
