#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Creates the inputs for the emoji and forfeit buttons. Button presses are stored until the next step. If they became
// inputs at once, a past tick that is simulated again before the next step would use them up.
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
