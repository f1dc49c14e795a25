#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Advances a bot's clock when its stroke is over, by creating an input. Human players' clocks are advanced by the
// inputs that their clients send. This system runs in replays, too, because the inputs that it creates aren't recorded.
class ECSBotAfterStrokeSystem final : public Ecs::IExecuteSystem {
public:
    ECSBotAfterStrokeSystem(GameContext& game, InputContext& input, GameStateContext& gameState);
    void Execute() override;

private:
    GameContext& game;
    InputContext& input;
    const Ecs::Group<GameEntity>& bots;
    const Ecs::Group<GameStateEntity>& replays;
};

}  // namespace Gameplay
