#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// On a server, players advance only with their inputs, but a swing must reach the ball even if no input follows. So
// each stroke starts a countdown as long as its swing, after which the server advances the striker to the contact.

namespace Gameplay {

// Ends the countdown when the player reports when the opponent will strike: the player's own swing is over by then.
class ECSServerPlayerStrokeDelayCancelSystem final : public Ecs::IExecuteSystem {
public:
    ECSServerPlayerStrokeDelayCancelSystem(InputContext& input, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<InputEntity>& reports;
    TimeoutContext& timeout;
};

class ECSServerPlayerStrokeDelayCreateSystem final : public Ecs::IExecuteSystem {
public:
    ECSServerPlayerStrokeDelayCreateSystem(GameContext& game, InputContext& input, TimeoutContext& timeout);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<InputEntity>& strokes;
    TimeoutContext& timeout;
};

class ECSServerStrokeDelaySystems final : public Feature {
public:
    explicit ECSServerStrokeDelaySystems(Contexts& contexts);
};

// Ends the extra time that the score tutorial gives for a stroke, once the first stroke is made.
class ECSRemoveDelayStrokeToleranceSystem final : public Ecs::ReactiveSystem<InputEntity> {
public:
    ECSRemoveDelayStrokeToleranceSystem(InputContext& input, GameContext& game);

private:
    bool Filter(InputEntity* entity) override;
    void Execute(const Entities& entities) override;

    GameContext& game;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& tolerant;
};

}  // namespace Gameplay
