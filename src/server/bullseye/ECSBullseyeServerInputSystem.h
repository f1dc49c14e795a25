#pragma once

#include <span>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct ECSStrokeInputComponent;

// Applies the player's inputs. The player may respond to each ball once, either with a stroke or by letting it pass.
// Inputs that arrive early wait for their ball.
class ECSBullseyeServerInputSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBullseyeServerInputSystem(Contexts& contexts);
    void Execute() override;

private:
    // Returns false if the input is invalid or not for the current ball.
    bool Answer(std::span<const uint8_t> record, GameEntity& player, GameStateEntity& match) const;
    void Strike(const ECSStrokeInputComponent& stroke, GameEntity& player, GameStateEntity& match) const;

    InputContext& input;
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& receivers;
    const Ecs::Group<GameEntity>& results;
    const Ecs::Group<GameEntity>& messages;
};

}  // namespace Gameplay
