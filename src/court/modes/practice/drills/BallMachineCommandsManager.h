#pragma once

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

// A script of what the ball machine shoots, one kind of shot after another.
class BallMachineCommandsManager {
public:
    explicit BallMachineCommandsManager(GameContext& gameContext) : gameContext(gameContext) {}
    virtual ~BallMachineCommandsManager() = default;

    // Every call adds the whole script once more.
    virtual void AddCommands() = 0;

protected:
    static constexpr int32_t Endless = INT32_MAX;

    GameEntity& AddCommand(int32_t orderId, int32_t repetitions);
    // The machine shoots towards smaller z.
    void AddCommand(int32_t orderId, Platform::Vector3 velocity, int32_t repetitions);

private:
    GameContext& gameContext;
};

}  // namespace Gameplay
