#pragma once

#include <optional>

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

// Determines the ball machine's next shot.
namespace BallMachineCommand {

// Returns the first command of the script, or null if there are none.
GameEntity* GetCurrent(const Ecs::Group<GameEntity>& commands);

// A random shot into the given area, for commands without a velocity. While the command doesn't change, the shot stays
// the same, so that the machine's head can point at the target before it shoots.
struct RandomShot {
    Platform::Vector3 target;
    float speed;
};
RandomShot GetRandomShot(const GameEntity& command, const Platform::Rect& area);

}  // namespace BallMachineCommand
}  // namespace Gameplay
