#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// On the client, these systems count the strokes of the current rally, and store the count of the last rally that ended
// with a point. The crowd's reactions and the statistics depend on these counts.

namespace Gameplay {

class ECSPreviousRallyStrokeCounterSystem final : public Ecs::ReactiveSystem<GameStateEntity> {
public:
    ECSPreviousRallyStrokeCounterSystem(GameContext& game, GameStateContext& gameState);

protected:
    // Ignores the pauses after faults and lets, which have no ECSPoint.
    bool Filter(GameStateEntity* entity) override {
        return entity->isECSGameState() && entity->isECSIntermission() && entity->hasECSPoint();
    }
    void Execute(const Entities& entities) override;

private:
    const Ecs::Group<GameEntity>& counters;
};

class ECSStrokeCounterResetSystem final : public Ecs::ReactiveSystem<GameStateEntity> {
public:
    ECSStrokeCounterResetSystem(GameContext& game, GameStateContext& gameState);

protected:
    bool Filter(GameStateEntity* entity) override {
        return entity->isECSGameState() && (entity->isECSIntermission() || entity->hasECSRetryServe());
    }
    void Execute(const Entities& entities) override;

private:
    const Ecs::Group<GameEntity>& counters;
};

class ECSStrokeCounterSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSStrokeCounterSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& collisions;
    const Ecs::Group<GameEntity>& counters;
};

class ECSStrokeCounterSystems final : public Feature {
public:
    explicit ECSStrokeCounterSystems(Contexts& contexts);
};

}  // namespace Gameplay
