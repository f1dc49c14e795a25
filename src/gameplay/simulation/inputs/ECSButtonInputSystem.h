#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// What a player does with the buttons of the match's screen comes between two steps. It waits until the inputs of the
// next one are made: steps that are simulated again before would use it up.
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
