#pragma once

#include <optional>

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

// What the machine shoots next, and where to.
namespace BallMachineCommand {

// The first of the script; none when there are none.
GameEntity* GetCurrent(const Ecs::Group<GameEntity>& commands);

// Commands without a velocity of their own aim at random into an area. As long as the command stays the same so does
// its target: the machine's head points to where the ball will go.
struct RandomShot {
    Platform::Vector3 target;
    float speed;
};
RandomShot GetRandomShot(const GameEntity& command, const Platform::Rect& area);

}  // namespace BallMachineCommand
}  // namespace Gameplay
