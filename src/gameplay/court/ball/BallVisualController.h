#pragma once

#include <string>

#include "platform/loop/Event.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Stands on the ball that is seen.
class BallVisualController final : public Platform::Behaviour {
public:
    // The ball has touched something: itself, how hard from 0 to 1, and the tag of what it was.
    Platform::Event<Platform::SceneObject&, float, const std::string&> BallHitEvent;
};

}  // namespace Gameplay
