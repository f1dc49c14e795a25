#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// Systems that report the start, the strokes and the end of a practice session to the analytics. ECSPracticeValidEvent
// marks the events that are complete. These events are destroyed at the end of the tick.
class ECSPracticeAnalyticsSystems final : public Feature {
public:
    explicit ECSPracticeAnalyticsSystems(const PracticeWorld& world);
};

class ECSPracticeStartTrainingAnalyticsSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeStartTrainingAnalyticsSystem(const PracticeWorld& world);
    void Execute() override;

private:
    Analytics::ITutorialAnalytics& analytics;
    const Ecs::Group<GameEntity>& events;
};

class ECSPracticeEndTrainingAnalyticsSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeEndTrainingAnalyticsSystem(const PracticeWorld& world);
    void Execute() override;

private:
    Analytics::ITutorialAnalytics& analytics;
    const Ecs::Group<GameEntity>& events;
};

class ECSPracticeInterruptTrainingAnalyticsSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeInterruptTrainingAnalyticsSystem(const PracticeWorld& world);
    void Execute() override;

private:
    Analytics::ITutorialAnalytics& analytics;
    const Ecs::Group<GameEntity>& events;
};

// Reports a stroke as soon as its result is known: at once if the ball will go out, otherwise when the ball lands.
class ECSPracticeBallHitAnalyticsSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeBallHitAnalyticsSystem(const PracticeWorld& world);
    void Execute() override;

private:
    void Settle(GameEntity& event, const GameEntity& ball, int32_t points) const;
    void SendHitBall(const ECSPracticeHitBallEventComponent& hit) const;

    Analytics::ITutorialAnalytics& analytics;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& events;
    const Ecs::Group<GameEntity>& hits;
    const Ecs::Group<GameEntity>& misses;
    const Ecs::Group<GameEntity>& runningPractices;
};

class ECSPracticePointsTargetSequenceRoundChangeAnalyticsSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticePointsTargetSequenceRoundChangeAnalyticsSystem(const PracticeWorld& world);
    void Execute() override;

private:
    Analytics::ITutorialAnalytics& analytics;
    const Ecs::Group<GameStateEntity>& changes;
    const Ecs::Group<GameStateEntity>& stats;
};

class ECSPracticeAnalyticsCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeAnalyticsCleanupSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& reported;
};

}  // namespace Gameplay
