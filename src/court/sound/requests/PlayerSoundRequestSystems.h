#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/loop/Event.h"

// Rackets, breath and feet.

namespace Gameplay {

// Who strikes lets his voice be heard as he begins to swing.
class ECSStrokeSoundRequestSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSStrokeSoundRequestSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& strokingCharacters;
};

// Of a swing at nothing.
class ECSFakeStrokeSoundRequestSystem final : public Ecs::ReactiveSystem<GameEntity> {
public:
    explicit ECSFakeStrokeSoundRequestSystem(GameContext& game);

private:
    bool Filter(GameEntity* entity) override;
    void Execute(const Entities& entities) override;

    GameContext& game;
};

class ECSStrokeSoundRequestSystems final : public Feature {
public:
    explicit ECSStrokeSoundRequestSystems(Contexts& contexts);
};

// The racket is heard when it meets the ball, and the ball is seen to leave it. A stroke that this world plays itself
// has just done so after the simulation; one that the server tells of has before it.
class ECSStrokeCollisionSoundRequestSystem final : public Ecs::IExecuteSystem {
public:
    enum class Strikers { Here, FarAway };

    ECSStrokeCollisionSoundRequestSystem(GameContext& game, Strikers strikers);
    void Execute() override;

private:
    GameContext& game;
    const Strikers strikers;
    const Ecs::Group<GameEntity>& collisions;
};

// For a match in which players congratulate themselves aloud. None does.
class ECSPlayerCelebrateSoundRequestSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerCelebrateSoundRequestSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& celebrating;
};

// Hears the characters that are there when it is made.
class ECSFootstepsSoundRequestSystem final : public Ecs::IExecuteSystem {
public:
    ECSFootstepsSoundRequestSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override {}

private:
    void OnStep(Platform::SceneObject& character, int32_t playerId);

    GameContext& game;
    const Ecs::Group<GameStateEntity>& terrains;
    std::vector<Platform::Subscription> steps;
};

}  // namespace Gameplay
