#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/gestures/GestureRecognizerController.h"

namespace Gameplay {

struct GameConfig;

// Draws the line of a swipe under the finger. Runs in every frame.
class ECSSwipeVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSSwipeVisualSystem(GameContext& game, GestureRecognizerController& gestures);
    void Execute() override;

private:
    void FollowFinger(const GameEntity& swipe) const;

    GestureRecognizerController& gestures;
    const Ecs::Group<GameEntity>&enabled, &visible, &expired;
};

// Chooses the colours of a swipe according to the power of its stroke. At present, only the swipe bar shows these
// colours, and the line under the finger ignores them.
class ECSSwipeColorVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSSwipeColorVisualSystem(GameContext& game, GestureRecognizerController& gestures);
    void Execute() override;

private:
    GestureRecognizerController& gestures;
    const Ecs::Group<GameEntity>&enabled, &swipingPlayers, &aimingPlayers;
};

// Shakes the line of a swipe if the swipe came too late to hit the ball.
class ECSLateSwipeVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSLateSwipeVisualSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& visible;
    const Ecs::Group<InputEntity>& lateStrokes;
};

// Does nothing yet. It is meant to make the device vibrate when the racket hits the ball.
class ECSSwipeHapticFeedbackSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSSwipeHapticFeedbackSystem(GameContext&) {}
    void Execute() override {}
};

class ECSSwipeVisualSystems final : public Feature {
public:
    ECSSwipeVisualSystems(const GameConfig& config, GestureRecognizerController& gestures, Contexts& contexts);
};

}  // namespace Gameplay
