#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Utils {
class IReceivePositionWaitTimerUtil;
}

namespace Gameplay {

// The flash at the strings, by how hard the stroke is.
class ECSBallStrokeContactVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallStrokeContactVisualSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& strokes;
    const Ecs::Group<GameEntity>& balls;
};

// Gives a struck ball its trail, and lets the way that was drawn for it fade.
class ECSBallStrokeCollisionVisualTrailSystem final : public Ecs::IExecuteSystem {
public:
    // The timer measures how long the opponent's receive takes; see there.
    ECSBallStrokeCollisionVisualTrailSystem(GameContext& game, Utils::IReceivePositionWaitTimerUtil& waitTimer);
    void Execute() override;

private:
    void Follow(const GameEntity& ball, const GameEntity& striker);

    GameContext& game;
    Utils::IReceivePositionWaitTimerUtil& waitTimer;
    const Ecs::Group<GameEntity>& strokes;
    const Ecs::Group<GameEntity>& drawnWays;
};

// The same for the shots of a ball machine.
class ECSBallMachineVisualTrailSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallMachineVisualTrailSystem(GameContext& game, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<TimeoutEntity>& shots;
    const Ecs::Group<GameEntity>& balls;
};

// Held balls and slow ones have no trail, nor has one that has clipped the net.
class ECSBallDisableTrailSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallDisableTrailSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& held;
    const Ecs::Group<GameEntity>& flying;
};

}  // namespace Gameplay
