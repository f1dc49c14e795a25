#pragma once

#include <vector>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "net/replay/ReplayInput.h"

namespace Gameplay {

// Replays a recorded match in a match server's world, by feeding in each input at its tick. The inputs are approved
// like those of players. Damaged inputs are skipped.
class ECSServerReplayInputSystem final : public Ecs::IExecuteSystem {
public:
    // Everything in a replay happens this many ticks later than in the match.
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
