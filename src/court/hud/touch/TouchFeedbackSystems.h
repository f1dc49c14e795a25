#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Enables the visual feedback for touches in every step, because ECSTouchFeedbackVisibilitySystem only shows feedback
// that is enabled.
class ECSSwipeEnableVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSSwipeEnableVisualSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& feedback;
};

// Shows the feedback for a touch as soon as a finger touches the screen. Hides the feedback 0.2 seconds after the
// finger is lifted, or after 1.5 seconds if the stroke is still waiting for the ball.
class ECSTouchFeedbackVisibilitySystem final : public Ecs::IExecuteSystem {
public:
    ECSTouchFeedbackVisibilitySystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    int32_t HideDelay() const;  // in ticks

    const Ecs::Group<GameEntity>&savedStrokes, &enabled, &aboutToHide, &shown, &expired;
    const Ecs::Group<InputEntity>&newTouches, &endedTouches;
};

}  // namespace Gameplay
