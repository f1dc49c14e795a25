#pragma once

#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Stands on the ball that is seen.
class BallVisualController final : public Platform::Behaviour {};

}  // namespace Gameplay
