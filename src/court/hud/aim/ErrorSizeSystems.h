#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/math/AnimationCurve.h"

// How large the ring of the local player's error is, and its colour: that of the score that errs as much.
namespace Gameplay {

struct GameConfig;
class GestureRecognizerController;

// The first score of a curve that has the value, to the accuracy; the nearest one when none has.
int32_t GetCurveTimeForValuePrecise(float value, const Platform::AnimationCurve& curve, float accuracy);

// While he swipes: the colour alone.
class ECSLocalPlayerTrajectoryTargetNetAimingVisualSizeSystem final : public Ecs::IExecuteSystem {
public:
    ECSLocalPlayerTrajectoryTargetNetAimingVisualSizeSystem(GameContext& game, const GameConfig& config,
                                                            GestureRecognizerController& gestures);
    void Execute() override;

private:
    GameContext& game;
    const GameConfig& config;
    GestureRecognizerController& gestures;
    const Ecs::Group<GameEntity>&balls, &aiming, &configurations;
};

// Once he has swiped.
class ECSLocalPlayerTrajectoryTargetNetStrokingVisualSizeSystem final : public Ecs::IExecuteSystem {
public:
    ECSLocalPlayerTrajectoryTargetNetStrokingVisualSizeSystem(GameContext& game, InputContext& input,
                                                              const GameConfig& config);
    void Execute() override;

private:
    void SetVisualSize(int32_t playerId, float normalizedSpeed) const;

    GameContext& game;
    const GameConfig& config;
    const Ecs::Group<GameEntity>&balls, &savedStrokes, &configurations;
    const Ecs::Group<InputEntity>& strokes;
};

// While a ball comes.
class ECSLocalPlayerTrajectoryTargetNetPendingStrokeVisualSizeSystem final : public Ecs::IExecuteSystem {
public:
    ECSLocalPlayerTrajectoryTargetNetPendingStrokeVisualSizeSystem(GameContext& game, InputContext& input,
                                                                   const GameConfig& config);
    void Execute() override;

private:
    GameContext& game;
    const GameConfig& config;
    const Ecs::Group<GameEntity>&balls, &waiting, &savedStrokes, &configurations;
    const Ecs::Group<InputEntity>& strokes;
};

// Nothing shrinks by itself: the ring does that.
class ECSLocalPlayerErrorProjectionShrinkAnimationSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSLocalPlayerErrorProjectionShrinkAnimationSystem(GameContext&) {}
    void Execute() override {}
};

}  // namespace Gameplay
