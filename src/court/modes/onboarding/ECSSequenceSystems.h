#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// The steps of an onboarding follow each other in one world. Each is an entity with an index that names the next; the
// systems of its kind see ECSStart in its first tick, and end it with ECSFinished.

namespace Gameplay {

class ECSSequenceSystems final : public Feature {
public:
    explicit ECSSequenceSystems(GameStateContext& gameState);
};

class ECSCompleteCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSCompleteCleanupSystem(GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& complete;
};

class ECSStartCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSStartCleanupSystem(GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& started;
};

// Starts what comes behind a finished step. One without a next completes the sequence.
class ECSNextOnboardingSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSNextOnboardingSystem(GameStateContext& gameState);
    void Execute() override;

private:
    GameStateContext& gameState;
    const Ecs::Group<GameStateEntity>& finished;
};

class ECSFinishedCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSFinishedCleanupSystem(GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& finished;
};

}  // namespace Gameplay
