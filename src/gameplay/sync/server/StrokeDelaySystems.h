#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// A server's player advances only with his inputs, yet a swing must reach the ball even if none follows. So each
// stroke starts a countdown as long as its swing, after which the server brings the striker to the contact.

namespace Gameplay {

// A player who reports when the opponent will strike has swung through.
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

// The extra time that the score tutorial gives for a stroke ends with the first one.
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
