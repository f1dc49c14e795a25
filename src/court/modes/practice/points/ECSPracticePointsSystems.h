#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// The lesson of aiming: balls that land on targets are worth points.
class ECSPracticePointsSystems final : public Feature {
public:
    explicit ECSPracticePointsSystems(const PracticeWorld& world);
};

// Explains it over the targets, then lets the machine shoot.
class ECSPracticePointsBeginSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticePointsBeginSystem(const PracticeWorld& world);
    void Execute() override;

private:
    void BeginDrill(const ECSPracticePointsSetupComponent& setup) const;

    const PracticeWorld world;
    const Ecs::Group<GameStateEntity>& starting;
    const Ecs::Group<GameEntity>& learners;
};

class ECSPracticePointsSetupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticePointsSetupSystem(const PracticeWorld& world);
    void Execute() override;

private:
    const PracticeWorld world;
    const Ecs::Group<GameStateEntity>& starting;
    const Ecs::Group<GameEntity>& players;
};

// Whoever has reached the goal walks back to where he began.
class ECSPracticePointsEndSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticePointsEndSystem(Contexts& contexts);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& scores;
    const Ecs::Group<GameStateEntity>& running;
    const Ecs::Group<GameEntity>& learners;
};

class ECSPracticePointsEndHandlerSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticePointsEndHandlerSystem(GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& finished;
    const Ecs::Group<GameStateEntity>& handlers;
};

class ECSPracticePointsCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticePointsCleanupSystem(Contexts& contexts);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameStateEntity>& finished;
};

// Also of the time trial.
class ECSPracticePointsScoreSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticePointsScoreSystem(const PracticeWorld& world);
    void Execute() override;

private:
    void PraiseLearner(const ECSTargetHitEventComponent& hit, const GameEntity& visual, int32_t points,
                       int32_t score) const;

    const PracticeWorld world;
    const Ecs::Group<GameEntity>& hits;
    const Ecs::Group<GameEntity>& scores;
    const Ecs::Group<GameEntity>& visuals;
};

// Brings other targets as the score grows.
class ECSPracticePointsTargetSequenceSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticePointsTargetSequenceSystem(const PracticeWorld& world);
    void Execute() override;

    // The layout for that share of the score, never one before the current. Behind the last there is none.
    static int32_t GetNextStepIndex(const std::vector<float>& thresholds, float ratio, int32_t current);

private:
    const PracticeWorld world;
    const Ecs::Group<GameStateEntity>& lessons;
    const Ecs::Group<GameEntity>& scores;
    const Ecs::Group<GameEntity>& targets;
};

}  // namespace Gameplay
