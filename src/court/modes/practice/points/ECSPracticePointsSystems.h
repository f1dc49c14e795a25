#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// The exercise for aiming. Balls that land on a target score points.
class ECSPracticePointsSystems final : public Feature {
public:
    explicit ECSPracticePointsSystems(const PracticeWorld& world);
};

// Explains the exercise while the targets are visible, and then starts the ball machine.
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

// Ends the exercise when the player has reached the goal, and sends the player back to the start position.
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

// Adds points to the player's score when a ball hits a target. The time trial uses this system, too.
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

// Replaces the targets with the next layout when the player has enough points.
class ECSPracticePointsTargetSequenceSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticePointsTargetSequenceSystem(const PracticeWorld& world);
    void Execute() override;

    // Returns the index of the target layout for a player who has reached this fraction (`ratio`) of the goal. Returns
    // the number of layouts once the goal is reached. Never goes back to a layout before `current`.
    static int32_t GetNextStepIndex(const std::vector<float>& thresholds, float ratio, int32_t current);

private:
    const PracticeWorld world;
    const Ecs::Group<GameStateEntity>& lessons;
    const Ecs::Group<GameEntity>& scores;
    const Ecs::Group<GameEntity>& targets;
};

}  // namespace Gameplay
