#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// When a player has sent an emoji, adds the emoji to their entity for one step, so that it's shown.
class ECSEmojiSystem final : public Ecs::IExecuteSystem {
public:
    ECSEmojiSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    InputContext& input;
    const Ecs::Group<GameEntity>&players, &simulatedAgain;
};

}  // namespace Gameplay
