#pragma once

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

// A script for the ball machine: a list of shots, each with its number of repetitions.
class BallMachineCommandsManager {
public:
    explicit BallMachineCommandsManager(GameContext& gameContext) : gameContext(gameContext) {}
    virtual ~BallMachineCommandsManager() = default;

    // Adds the whole script. If this is called again, the script is repeated.
    virtual void AddCommands() = 0;

protected:
    static constexpr int32_t Endless = INT32_MAX;

    GameEntity& AddCommand(int32_t orderId, int32_t repetitions);
    // The machine shoots in the direction of negative z.
    void AddCommand(int32_t orderId, Platform::Vector3 velocity, int32_t repetitions);

private:
    GameContext& gameContext;
};

}  // namespace Gameplay
