#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Keeps a bot's own clock going once its stroke is over, as a client's inputs do for a person. No record tells of it,
// so a replay's bots do it again.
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
