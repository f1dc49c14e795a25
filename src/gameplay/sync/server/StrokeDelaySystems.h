#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// On the match server, players advance only when their inputs arrive, but a swing must reach the ball even if no input
// follows. Therefore, each stroke starts a countdown until the racket hits the ball. When the countdown ends, the match
// server advances the striker to this contact.

namespace Gameplay {

// Ends the countdown when the player reports the time of the opponent's next stroke, because the player's own swing is
// over by then.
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

// A tutorial match can give the player extra time for the first stroke. This system removes the extra time after that
// stroke.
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
