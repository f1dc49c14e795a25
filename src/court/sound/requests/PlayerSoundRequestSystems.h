#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/loop/Event.h"

// Rackets, breath and feet.

namespace Gameplay {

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

// The stroke itself lets the strings be heard already.
class ECSStrokeCollisionSoundRequestSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSStrokeCollisionSoundRequestSystem(GameContext& game);
    void Execute() override {}

private:
    const Ecs::Group<GameEntity>&strokingCharacters, &collisions;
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
