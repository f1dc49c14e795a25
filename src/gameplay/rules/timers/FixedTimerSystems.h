#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Systems for timers that count down in ticks. When a timer ends, its entity gets the component ECSExpired. In the next
// step, this component is removed, or the whole entity is destroyed if it has ECSDestroyWhenExpired.

namespace Gameplay {

class ECSFixedTimerCleanupSystem final : public Ecs::IExecuteSystem {
public:
    ECSFixedTimerCleanupSystem(GameContext& game, GameStateContext& gameState, TimeoutContext& timeout);
    void Execute() override;

private:
    template <class Entity>
    struct Expired {
        const Ecs::Group<Entity>& finished;  // expired entities that will be destroyed
        const Ecs::Group<Entity>& kept;
    };
    Expired<GameEntity> game;
    Expired<GameStateEntity> gameState;
    Expired<TimeoutEntity> timeout;
};

// Counts all timers down by one tick. If a timer of n ticks is added after this system has run, it expires n steps
// later.
class ECSFixedTimerSystem final : public Ecs::IExecuteSystem {
public:
    ECSFixedTimerSystem(GameContext& game, GameStateContext& gameState, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& game;
    const Ecs::Group<GameStateEntity>& gameState;
    const Ecs::Group<TimeoutEntity>& timeout;
};

class ECSFixedTimerSystems final : public Feature {
public:
    explicit ECSFixedTimerSystems(Contexts& contexts);
};

}  // namespace Gameplay
