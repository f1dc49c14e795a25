#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

// The systems of the ball machine, which is the player's opponent in practice.
class ECSBallMachineSystems final : public Feature {
public:
    ECSBallMachineSystems(const GameConfig& config, Contexts& contexts);
};

// Turns the machine's head in the direction of the next shot.
class ECSBallMachineAlignmentSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallMachineAlignmentSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    GameStateContext& gameState;
    const Ecs::Group<GameEntity>& machines;
    const Ecs::Group<GameEntity>& commands;
};

// Shoots a ball for each request that is due.
class ECSBallMachineSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallMachineSystem(GameContext& game, TimeoutContext& timeout, GameStateContext& gameState,
                         const GameConfig& config);
    void Execute() override;

private:
    Platform::Vector3 GetLaunchVelocity(const GameEntity& machine, const GameEntity& command,
                                        const GameStateEntity& court) const;

    GameContext& game;
    GameStateContext& gameState;
    const GameConfig& config;
    const Ecs::Group<TimeoutEntity>& dueRequests;
    const Ecs::Group<GameEntity>& machines;
    const Ecs::Group<GameEntity>& commands;  // commands that have repetitions left
    const Ecs::Group<GameStateEntity>& courts;
};

class ECSBallMachineCommandExpiringSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallMachineCommandExpiringSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& usedUp;
};

}  // namespace Gameplay
