#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Plans, when a player strikes, where he will wait for the answer: in line with the first bounce of his shot.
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
