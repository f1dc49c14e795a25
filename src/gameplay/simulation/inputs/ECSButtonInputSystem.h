#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Creates the inputs for the emoji and forfeit buttons. Runs after the client has repeated past ticks because of a
// correction. Otherwise, the repeated ticks would use up the inputs.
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
