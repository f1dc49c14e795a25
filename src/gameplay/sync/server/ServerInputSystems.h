#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/sync/InputKinds.h"

// How approved inputs reach the simulation while the server catches up: each as a plain input, for the one
// iteration in which its player's clock reads its tick.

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

// For simulations of the ball alone, which follows its own clock and takes the inputs of everybody.
class ECSServerBallInputCreatorSystem final : public Ecs::IExecuteSystem {
public:
    ECSServerBallInputCreatorSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& balls;
    InputContext& input;
    InputGroups approved;
};

// Ends the plain inputs of an iteration. Reports of the time to the opponent's strike stay until the step is over.
class ECSServerInputCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSServerInputCleanupSystem(InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<InputEntity>& inputs;
};

}  // namespace Gameplay
