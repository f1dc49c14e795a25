#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// The exercise for strong strokes. The player gets a point for each ball that lands in the court.
class ECSPracticeStrokesSystems final : public Feature {
public:
    explicit ECSPracticeStrokesSystems(const PracticeWorld& world);
};

// Explains the exercise, and then starts the ball machine.
class ECSPracticeStrokesBeginSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeStrokesBeginSystem(const PracticeWorld& world);
    void Execute() override;

private:
    void SilenceSwipeToServeHints() const;
    void BeginDrill(const ECSPracticeStrongShotSetupComponent& setup) const;

    const PracticeWorld world;
    const Ecs::Group<GameStateEntity>& starting;
    const Ecs::Group<GameEntity>& hints;
};

class ECSPracticeStrokesSetupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeStrokesSetupSystem(const PracticeWorld& world);
    void Execute() override;

private:
    const PracticeWorld world;
    const Ecs::Group<GameStateEntity>& starting;
};

class ECSPracticeStrokesEndSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeStrokesEndSystem(const PracticeWorld& world);
    void Execute() override;

private:
    const PracticeWorld world;
    const Ecs::Group<GameEntity>& scores;
    const Ecs::Group<GameStateEntity>& running;
    const Ecs::Group<GameStateEntity>& handlers;
};

class ECSPracticeStrokesCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeStrokesCleanupSystem(Contexts& contexts);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameStateEntity>& finished;
};

class ECSPracticeStrokesScoreSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeStrokesScoreSystem(const PracticeWorld& world);
    void Execute() override;

private:
    Analytics::ITutorialAnalytics& analytics;
    const Ecs::Group<GameEntity>& hits;
    const Ecs::Group<GameEntity>& scores;
    const Ecs::Group<GameEntity>& strokes;
};

}  // namespace Gameplay
