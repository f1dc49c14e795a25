#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/math/AnimationCurve.h"

// These systems set the size and color of the local player's error ring. The score of a ball says how easy it is to
// hit; the ring has the color of the score that would cause the same error.
namespace Gameplay {

struct GameConfig;
class GestureRecognizerController;

// Returns the first score at which the curve has this value, within the accuracy. If there is none, returns the score
// at which the curve is closest to it.
int32_t GetCurveTimeForValuePrecise(float value, const Platform::AnimationCurve& curve, float accuracy);

// Sets only the ring's color, while the player is swiping.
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

// Sets the ring's size and color once the player has swiped.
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

// Sets the ring's size and color while a ball is coming.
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

// Does nothing, because the ring animates its own shrinking.
class ECSLocalPlayerErrorProjectionShrinkAnimationSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSLocalPlayerErrorProjectionShrinkAnimationSystem(GameContext&) {}
    void Execute() override {}
};

}  // namespace Gameplay
