#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/loop/Event.h"

// These systems request the sounds of rackets, voices and footsteps.

namespace Gameplay {

// When a player begins to swing the racket, requests the sound of the player's voice.
class ECSStrokeSoundRequestSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSStrokeSoundRequestSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& strokingCharacters;
};

// Requests the sounds of a swing that doesn't hit the ball.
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

// Requests the sound of the racket hitting the ball, in the step in which the ball leaves the racket. There are two
// instances of this system. One runs before the simulation, for strokes that the match server has reported. The other
// runs after the simulation, for strokes that this world simulates itself.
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

// When a player celebrates, requests the sound of that player's voice. No match uses this system yet.
class ECSPlayerCelebrateSoundRequestSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerCelebrateSoundRequestSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& celebrating;
};

// Requests the sounds of footsteps, which ECSSoundOutputSystem currently ignores. Create this system after the
// characters, because it subscribes to their events.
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
