#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// The request systems in this file create an entity for each reaction of the spectators. ECSAudienceAnimationSystem
// plays the reactions, and the entities are destroyed at the end of the frame.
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

// Makes the spectators lean forward when a ball clips the net and still crosses it.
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

// Plays the requested reactions.
class ECSAudienceAnimationSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSAudienceAnimationSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& requests;
    const Ecs::Group<GameEntity>& audiences;
};

}  // namespace Gameplay
