#pragma once

#include "platform/math/Vector3.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Draws the planned path to a player's waiting position, for debugging. Only development clients have such a drawer.
class AutomaticWalkDrawer : public Platform::Behaviour {
public:
    virtual void Draw(Platform::Vector3 strokePosition, Platform::Vector3 targetPosition,
                      Platform::Vector3 walkPosition, Platform::Vector3 offsetPosition) = 0;
};

}  // namespace Gameplay
