#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/math/AnimationCurve.h"

// The systems in this file set the size and colour of the local player's error ring, which shows how far a stroke can
// miss its target. The colour depends on an accuracy score, which is lower for larger errors.
namespace Gameplay {

struct GameConfig;
class GestureRecognizerController;

// `curve` maps scores to values. Returns the first score whose value differs from `value` by less than `accuracy`. If
// there is none, returns the score with the closest value. The result is rounded to an integer.
int32_t GetCurveTimeForValuePrecise(float value, const Platform::AnimationCurve& curve, float accuracy);

// While the player is swiping, sets the colour of the ring that shows how far the stroke can miss. Doesn't change the
// ring's size.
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

// Once the player has swiped, sets the size and colour of the ring that shows how far the stroke can miss.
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

// While a ball is on its way to the player, sets the size and colour of the ring that shows how far the return can
// miss.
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

// Unused. Does nothing, because RandomPolarNetVisualController animates the shrinking ring itself.
class ECSLocalPlayerErrorProjectionShrinkAnimationSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSLocalPlayerErrorProjectionShrinkAnimationSystem(GameContext&) {}
    void Execute() override {}
};

}  // namespace Gameplay
