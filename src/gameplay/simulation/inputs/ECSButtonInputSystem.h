#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Creates the inputs for the emoji and forfeit buttons. A button press only becomes an input in the next step, because
// past ticks can be simulated again before that, and would use up the input.
class ECSButtonInputSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSButtonInputSystem(Contexts& contexts);
    void Execute() override;

private:
    GameContext& game;
    InputContext& input;
    const Ecs::Group<InputEntity>&emojis, &forfeits;
};

}  // namespace Gameplay
