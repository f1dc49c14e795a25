#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/sync/InputKinds.h"

// When the match server advances a player to the tick of an input, it simulates one tick after another. These systems
// pass each approved input to the simulation only in the tick for which it was made.

namespace Gameplay {

class ECSServerPlayerInputCreatorSystem final : public Ecs::IExecuteSystem {
public:
    ECSServerPlayerInputCreatorSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
    InputContext& input;
    InputGroups approved;
};

// Creates the inputs for a simulation of only the ball. The ball has its own clock, and takes the inputs of all
// players.
class ECSServerBallInputCreatorSystem final : public Ecs::IExecuteSystem {
public:
    ECSServerBallInputCreatorSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& balls;
    InputContext& input;
    InputGroups approved;
};

// Destroys the inputs of the simulated tick. Only inputs that report the time until the opponent's stroke stay until
// the step is over.
class ECSServerInputCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSServerInputCleanupSystem(InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<InputEntity>& inputs;
};

}  // namespace Gameplay
