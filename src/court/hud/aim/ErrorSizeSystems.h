#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/math/AnimationCurve.h"

// The systems in this file set the size and colour of the local player's error ring, which shows how far a stroke can
// miss its target. The colour stands for an accuracy score: the larger the error, the lower the score.
namespace Gameplay {

struct GameConfig;
class GestureRecognizerController;

// Inverts a curve that maps scores to values. Returns the score at which the curve differs from `value` by at most
// `accuracy`. If there is no such score, returns the score at which the curve comes closest.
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
