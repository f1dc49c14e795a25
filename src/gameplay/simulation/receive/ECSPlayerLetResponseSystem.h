#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Turns the receiver of a ball that clips the net towards where it will come down, once he has seen it.
class ECSPlayerLetResponseSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerLetResponseSystem(GameContext& game);
    void Execute() override;

private:
    static void Turn(GameEntity& player, float surplus);

    GameContext& game;
    const Ecs::Group<GameEntity>& running;
    const Ecs::Group<GameEntity>& reacting;
};

}  // namespace Gameplay
