#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/sync/InputKinds.h"

// While the server catches up, each approved input reaches the simulation as a plain input, only in the iteration in
// which its player's clock shows the input's tick.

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

// For simulations of only the ball, which has its own clock and takes the inputs of all players.
class ECSServerBallInputCreatorSystem final : public Ecs::IExecuteSystem {
public:
    ECSServerBallInputCreatorSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& balls;
    InputContext& input;
    InputGroups approved;
};

// Destroys the plain inputs of an iteration, except reports of the time to the opponent's strike, which stay until the
// step is over.
class ECSServerInputCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSServerInputCleanupSystem(InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<InputEntity>& inputs;
};

}  // namespace Gameplay
