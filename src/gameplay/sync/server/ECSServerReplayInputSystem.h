#pragma once

#include <vector>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "net/replay/ReplayInput.h"

namespace Gameplay {

// Feeds a recorded match into a server's world again, each input at its tick. The inputs go through the same
// approval as a player's; one that is damaged is left out.
class ECSServerReplayInputSystem final : public Ecs::IExecuteSystem {
public:
    // So many ticks later than in the match everything happens again.
    static constexpr int32_t Delay = 2;

    ECSServerReplayInputSystem(std::vector<ReplayInput> inputs, GameContext& game, InputContext& input);
    ECSServerReplayInputSystem(GameContext& game, InputContext& input);

    void SetInputs(std::vector<ReplayInput> value) { inputs = std::move(value); }
    void Execute() override;

private:
    void Feed(const ReplayInput& recorded);

    std::vector<ReplayInput> inputs;
    GameContext& game;
    const Ecs::Group<GameEntity>& globalClock;
    InputContext& input;
};

}  // namespace Gameplay
