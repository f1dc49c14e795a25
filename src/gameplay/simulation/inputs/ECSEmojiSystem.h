#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Shows the emoji that a player has sent. The emoji is set for one step.
class ECSEmojiSystem final : public Ecs::IExecuteSystem {
public:
    ECSEmojiSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    InputContext& input;
    const Ecs::Group<GameEntity>&players, &simulatedAgain;
};

}  // namespace Gameplay
