#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Utils {
class IReceivePositionWaitTimerUtil;
}

namespace Gameplay {

// Shows a flash at the racket when a ball is struck. The harder the stroke, the stronger the flash.
class ECSBallStrokeContactVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallStrokeContactVisualSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& strokes;
    const Ecs::Group<GameEntity>& balls;
};

// When a player hits the ball, gives the ball its trail and fades out the preview of its path.
class ECSBallStrokeCollisionVisualTrailSystem final : public Ecs::IExecuteSystem {
public:
    // `waitTimer` measures the time from the local player's stroke until the match server reports that the opponent is
    // receiving the ball. This system starts the timer.
    ECSBallStrokeCollisionVisualTrailSystem(GameContext& game, Utils::IReceivePositionWaitTimerUtil& waitTimer);
    void Execute() override;

private:
    void Follow(const GameEntity& ball, const GameEntity& striker);

    GameContext& game;
    Utils::IReceivePositionWaitTimerUtil& waitTimer;
    const Ecs::Group<GameEntity>& strokes;
    const Ecs::Group<GameEntity>& drawnWays;
};

// Adds a trail to each ball that the ball machine shoots.
class ECSBallMachineVisualTrailSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallMachineVisualTrailSystem(GameContext& game, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<TimeoutEntity>& shots;
    const Ecs::Group<GameEntity>& balls;
};

// Removes the trail of a ball that a player holds, that is slow, or that has clipped the net.
class ECSBallDisableTrailSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallDisableTrailSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& held;
    const Ecs::Group<GameEntity>& flying;
};

}  // namespace Gameplay
