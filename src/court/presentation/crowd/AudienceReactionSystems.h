#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// These systems request reactions of the spectators. Each request is an entity, which is destroyed at the end of the
// frame.
namespace Gameplay {

// Requests applause for each point. After a long rally, the spectators stand up.
class ECSAudienceAnimationPointRequestSystem final : public Ecs::ReactiveSystem<GameStateEntity> {
public:
    ECSAudienceAnimationPointRequestSystem(GameContext& game, GameStateContext& gameState);

protected:
    bool Filter(GameStateEntity* entity) override { return entity->isECSLocalGameState() && entity->hasECSPoint(); }
    void Execute(const Entities& entities) override;

private:
    bool WasLongRally() const;

    GameContext& game;
    const Ecs::Group<GameEntity>& counters;
};

// Lets the spectators lean forward when a ball clips the net and goes over it.
class ECSAudienceAnimationStrokeCollision final : public Ecs::IExecuteSystem {
public:
    explicit ECSAudienceAnimationStrokeCollision(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& balls;
    bool wasOverNet = false;
};

class ECSAudienceRequestSystems final : public Feature {
public:
    explicit ECSAudienceRequestSystems(Contexts& contexts);
};

// Plays the requested reactions on the spectators.
class ECSAudienceAnimationSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSAudienceAnimationSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& requests;
    const Ecs::Group<GameEntity>& audiences;
};

}  // namespace Gameplay
