#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/gestures/GestureRecognizerController.h"

namespace Gameplay {

struct GameConfig;

// Draws the line of a swipe under the finger, every frame.
class ECSSwipeVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSSwipeVisualSystem(GameContext& game, GestureRecognizerController& gestures);
    void Execute() override;

private:
    void FollowFinger(const GameEntity& swipe) const;

    GestureRecognizerController& gestures;
    const Ecs::Group<GameEntity>&enabled, &visible, &expired;
};

// Colours it by how soon the ball would land.
class ECSSwipeColorVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSSwipeColorVisualSystem(GameContext& game, GestureRecognizerController& gestures);
    void Execute() override;

private:
    GestureRecognizerController& gestures;
    const Ecs::Group<GameEntity>&enabled, &swipingPlayers, &aimingPlayers;
};

// Shakes it when the swipe came too late for the ball.
class ECSLateSwipeVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSLateSwipeVisualSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& visible;
    const Ecs::Group<InputEntity>& lateStrokes;
};

// Where a device would pulse when the racket meets the ball. None does.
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
