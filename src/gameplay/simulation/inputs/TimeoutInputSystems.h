#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// What a server assumes of players who said nothing in time. Each such input is stamped with the tick that
// its player must have reached by now, and judged like a player's own.

namespace Gameplay {

// The window for a stroke is over: there was none.
class ECSNoStrokeCreateOnTimeoutSystem final : public Ecs::IExecuteSystem {
public:
    ECSNoStrokeCreateOnTimeoutSystem(GameContext& game, TimeoutContext& timeout, InputContext& input);
    void Execute() override;

private:
    InputContext& input;
    const Ecs::Group<GameEntity>& globalClock;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<TimeoutEntity>& missedWindows;
    const Ecs::Group<InputEntity>& pending;
};

// Nobody reported where he would receive the ball: the server works it out for him.
class ECSReceivePositionCreateOnTimeoutSystem final : public Ecs::IExecuteSystem {
public:
    ECSReceivePositionCreateOnTimeoutSystem(GameContext& game, TimeoutContext& timeout, InputContext& input);
    void Execute() override;

private:
    GameContext& game;
    InputContext& input;
    const Ecs::Group<GameEntity>& globalClock;
    const Ecs::Group<TimeoutEntity>& missedReports;
    const Ecs::Group<InputEntity>& pending;
};

}  // namespace Gameplay
