#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// The views of a swipe answer touches from the first step on.
class ECSSwipeEnableVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSSwipeEnableVisualSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& feedback;
};

// What a touch leaves on the screen appears with it, and stays for a moment once the finger is up: longer while its
// stroke waits for the ball.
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
