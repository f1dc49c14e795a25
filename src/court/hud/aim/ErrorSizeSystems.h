#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/math/AnimationCurve.h"

// The systems in this file set the size and colour of the local player's error ring, which shows how far a stroke can
// miss its target. The colour stands for an accuracy score: the larger the error, the lower the score.
namespace Gameplay {

struct GameConfig;
class GestureRecognizerController;

// Inverts a curve that maps accuracy scores to values. Returns the score at which the curve comes within `accuracy` of
// `value`. If there is no such score, returns the score at which the curve comes closest.
int32_t GetCurveTimeForValuePrecise(float value, const Platform::AnimationCurve& curve, float accuracy);

// Sets the ring's colour, but not its size, while the player is swiping.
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

// Sets the ring's size and colour once the player has swiped.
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

// Sets the ring's size and colour while a ball is on its way to the player.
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
