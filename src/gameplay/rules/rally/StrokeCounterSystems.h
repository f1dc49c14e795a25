#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// A client counts the strokes of each rally, and stores the count of the last rally that ended with a point. The crowd
// and the statistics use it.

namespace Gameplay {

class ECSPreviousRallyStrokeCounterSystem final : public Ecs::ReactiveSystem<GameStateEntity> {
public:
    ECSPreviousRallyStrokeCounterSystem(GameContext& game, GameStateContext& gameState);

protected:
    // Faults and lets have an intermission, too, but no point.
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
