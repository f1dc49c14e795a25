#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// When a player strikes the ball, plans where this player will wait for the opponent's stroke. The position depends on
// where the ball will bounce.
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
