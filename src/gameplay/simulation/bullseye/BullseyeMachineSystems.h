#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

class GameplayParamsAsset;

// Makes the ball machine launch its next ball as soon as no ball is in play, until the machine is empty.
class ECSBullseyeMachineShotSystem final : public Ecs::IExecuteSystem {
public:
    ECSBullseyeMachineShotSystem(const GameplayParamsAsset& parameters, Contexts& contexts);
    void Execute() override;

private:
    const GameplayParamsAsset& parameters;
    GameContext& game;
    InputContext& input;
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& machines;
    const Ecs::Group<GameEntity>& idleBalls;
    const Ecs::Group<InputEntity>& receives;
};

// Stops the ball machine if the client has lost its connection to the server.
class ECSBullseyeMachineDisconnectedSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBullseyeMachineDisconnectedSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& machines;
    const Ecs::Group<GameEntity>& idleBalls;
    const Ecs::Group<GameEntity>& disconnections;
};

}  // namespace Gameplay
