#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Some components of the game state are valid for only one step. These systems remove them at the beginning of the next
// step.

namespace Gameplay {

class ECSStartRallyCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSStartRallyCleanupSystem(GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& startedRallies;
};

class ECSRetryServeCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSRetryServeCleanupSystem(GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& retriedServes;
};

class ECSGameStateCleanupSystems final : public Feature {
public:
    explicit ECSGameStateCleanupSystems(Contexts& contexts);
};

class ECSThrowMissedCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSThrowMissedCleanupSystem(GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& missedThrows;
};

}  // namespace Gameplay
