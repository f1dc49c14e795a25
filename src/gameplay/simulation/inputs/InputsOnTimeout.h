#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// A server does not wait for ever: when the time for an answer is over, it makes the input on the player's behalf, at
// the tick that his clock would show by now.

namespace Gameplay {

// Nobody struck the ball while it could be struck.
class ECSNoStrokeCreateOnTimeoutSystem final : public Ecs::IExecuteSystem {
public:
    ECSNoStrokeCreateOnTimeoutSystem(GameContext& game, TimeoutContext& timeout, InputContext& input);
    void Execute() override;

private:
    InputContext& input;
    const Ecs::Group<TimeoutEntity>& lostChances;
    const Ecs::Group<InputEntity>& answers;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& globalClock;
};

// The receiver did not say how he receives the ball.
class ECSReceivePositionCreateOnTimeoutSystem final : public Ecs::IExecuteSystem {
public:
    ECSReceivePositionCreateOnTimeoutSystem(GameContext& game, TimeoutContext& timeout, InputContext& input);
    void Execute() override;

private:
    GameContext& game;
    InputContext& input;
    const Ecs::Group<TimeoutEntity>& waits;
    const Ecs::Group<InputEntity>& answers;
    const Ecs::Group<GameEntity>& globalClock;
};

}  // namespace Gameplay
