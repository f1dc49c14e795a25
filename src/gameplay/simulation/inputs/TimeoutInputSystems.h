#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// The systems in this file run on the match server. They create inputs for players whose own inputs didn't arrive in
// time. Each input contains the tick that the player must have reached by now, and is checked like an input from a
// client.

namespace Gameplay {

// When it's too late for a player to strike the ball, creates an input which reports that they haven't struck it.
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

// Makes a player receive the ball if their client hasn't reported in time where they will strike it. The server then
// decides where they run.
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
