#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Advances a bot's clock when its stroke is over. For human players, the client's inputs do this. Replays don't record
// these inputs, so this system runs in replays, too.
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
