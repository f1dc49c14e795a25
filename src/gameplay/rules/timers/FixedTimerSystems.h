#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Every wait of a match is a countdown on an entity. When it runs out, the entity is flagged ECSExpired for
// one pass: until the next one, which destroys the entity if it was made for that wait alone.

namespace Gameplay {

class ECSFixedTimerCleanupSystem final : public Ecs::IExecuteSystem {
public:
    ECSFixedTimerCleanupSystem(GameContext& game, GameStateContext& gameState, TimeoutContext& timeout);
    void Execute() override;

private:
    template <class Entity>
    struct Expired {
        const Ecs::Group<Entity>& finished;  // to be destroyed
        const Ecs::Group<Entity>& kept;
    };
    Expired<GameEntity> game;
    Expired<GameStateEntity> gameState;
    Expired<TimeoutEntity> timeout;
};

// Counts ticks. A timer of n ticks that is added behind this system expires in the n-th pass from then on.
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
