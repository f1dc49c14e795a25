#pragma once

#include <span>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct ECSStrokeInputComponent;

// Lets the player answer each ball once, with a stroke or without. What comes early, as the network has it, waits for
// the ball that it is meant for.
class ECSBullseyeServerInputSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBullseyeServerInputSystem(Contexts& contexts);
    void Execute() override;

private:
    // False for a record that is of no use.
    bool Answer(std::span<const uint8_t> record, GameEntity& player, GameStateEntity& match) const;
    void Strike(const ECSStrokeInputComponent& stroke, GameEntity& player, GameStateEntity& match) const;

    InputContext& input;
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& receivers;
    const Ecs::Group<GameEntity>& results;
    const Ecs::Group<GameEntity>& messages;
};

}  // namespace Gameplay
