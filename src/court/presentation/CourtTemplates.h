#pragma once

#include "stage/objects/ObjectTemplates.h"

namespace Gameplay {

// Returns the engine's object templates. The first call registers every behaviour that the templates of court objects
// can use. When you write such a behaviour, register it in this function.
Platform::ObjectTemplates& CourtTemplates(Platform::Engine& engine);

}  // namespace Gameplay
