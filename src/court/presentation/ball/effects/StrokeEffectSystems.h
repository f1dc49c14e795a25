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

// Gives a ball its trail when it is struck, and fades out the preview of its path.
class ECSBallStrokeCollisionVisualTrailSystem final : public Ecs::IExecuteSystem {
public:
    // The timer measures how long after the local player's stroke the server shows the opponent as receiver.
    ECSBallStrokeCollisionVisualTrailSystem(GameContext& game, Utils::IReceivePositionWaitTimerUtil& waitTimer);
    void Execute() override;

private:
    void Follow(const GameEntity& ball, const GameEntity& striker);

    GameContext& game;
    Utils::IReceivePositionWaitTimerUtil& waitTimer;
    const Ecs::Group<GameEntity>& strokes;
    const Ecs::Group<GameEntity>& drawnWays;
};

// Gives the balls of a ball machine their trails.
class ECSBallMachineVisualTrailSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallMachineVisualTrailSystem(GameContext& game, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<TimeoutEntity>& shots;
    const Ecs::Group<GameEntity>& balls;
};

// Removes the trail of a ball that is held, is slow or has clipped the net.
class ECSBallDisableTrailSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallDisableTrailSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& held;
    const Ecs::Group<GameEntity>& flying;
};

}  // namespace Gameplay
