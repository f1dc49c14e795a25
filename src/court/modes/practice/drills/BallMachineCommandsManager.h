#pragma once

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

// A script for the ball machine. Each command is a shot and the number of times that it's repeated.
class BallMachineCommandsManager {
public:
    explicit BallMachineCommandsManager(GameContext& gameContext) : gameContext(gameContext) {}
    virtual ~BallMachineCommandsManager() = default;

    // Adds all commands of the script. If this is called again, the machine repeats the script.
    virtual void AddCommands() = 0;

protected:
    static constexpr int32_t Endless = INT32_MAX;

    GameEntity& AddCommand(int32_t orderId, int32_t repetitions);
    // The velocity's z must be negative, because the machine shoots towards negative z.
    void AddCommand(int32_t orderId, Platform::Vector3 velocity, int32_t repetitions);

private:
    GameContext& gameContext;
};

}  // namespace Gameplay
