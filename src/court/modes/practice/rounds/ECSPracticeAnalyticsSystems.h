#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// Tells the analytics how a training begins, goes on and ends. Events that are complete are flagged valid, and gone
// with the end of the tick.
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

// A stroke is reported when it is known what it was worth: at once if the ball goes out, else where it lands.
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
