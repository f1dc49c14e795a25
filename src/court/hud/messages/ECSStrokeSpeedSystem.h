#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/scene/Ref.h"

class StrokeSpeedView;

namespace Gameplay {

class GameplayParamsAsset;

// Shows the power and speed of a stroke as soon as the racket hits the ball. Shows only the strokes of the player whom
// the camera follows.
class ECSStrokeSpeedSystem final : public Ecs::IExecuteSystem {
public:
    ECSStrokeSpeedSystem(const GameplayParamsAsset& parameters, GameContext& game, StrokeSpeedView& view);
    void Execute() override;

private:
    void Show(const GameEntity& striker, const GameEntity& ball) const;
    // Returns whether the player is on the right side of the screen. In this case, the speed is shown on the left.
    bool IsOnRight(const GameEntity& striker) const;

    const GameplayParamsAsset& parameters;
    GameContext& game;
    const Ecs::Group<GameEntity>& strokes;
    const Ecs::Group<GameEntity>& cameras;
    const Platform::Ref<StrokeSpeedView> view;
};

}  // namespace Gameplay
