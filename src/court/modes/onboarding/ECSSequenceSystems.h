#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Systems that run the steps of a tutorial one after the other in the same world. Each step is an entity that stores
// its own index and the index of the next step. A step has ECSStart in its first tick, and ends when ECSFinished is
// set.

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

// Starts the step that follows a finished step. If there is none, the tutorial is complete.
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
