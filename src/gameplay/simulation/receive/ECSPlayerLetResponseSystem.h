#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Changes where the receiver runs when the ball clips the net, because the ball then lands somewhere else.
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
