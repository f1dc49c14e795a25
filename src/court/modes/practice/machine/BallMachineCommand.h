#pragma once

#include <optional>

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

// Functions that determine the ball machine's next shot.
namespace BallMachineCommand {

// Returns the command with the lowest order ID, which is the next one in the script. Returns null if there are no
// commands.
GameEntity* GetCurrent(const Ecs::Group<GameEntity>& commands);

// A random shot into an area of the court, for commands with the flag ECSBallMachineRandom that don't set a velocity.
// GetRandomShot() returns the same shot until the machine has fired it, so that the machine's head can point at the
// target in advance.
struct RandomShot {
    Platform::Vector3 target;
    float speed;
};
RandomShot GetRandomShot(const GameEntity& command, const Platform::Rect& area);

}  // namespace BallMachineCommand
}  // namespace Gameplay
