#pragma once

#include "platform/scene/Behaviour.h"

namespace Arenas {

// Stands on the crowd of an arena.
class AudienceManager final : public Platform::Behaviour {};

}  // namespace Arenas
