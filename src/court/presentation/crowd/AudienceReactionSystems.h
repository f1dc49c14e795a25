#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// What the match asks of the spectators: an entity of its own for each reaction, which is gone after the frame.
namespace Gameplay {

// Applause for a point; after a long rally they stand up for it.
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

// They lean forward when a ball clips the net and goes over.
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

// Lets the spectators do it.
class ECSAudienceAnimationSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSAudienceAnimationSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& requests;
    const Ecs::Group<GameEntity>& audiences;
};

}  // namespace Gameplay
