#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Creates the inputs for the emoji and forfeit buttons. Players press these between two steps, so the inputs wait until
// the next step creates all others. Otherwise, a tick that is simulated again before that would use them up.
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
