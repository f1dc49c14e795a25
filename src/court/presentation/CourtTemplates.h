#pragma once

#include "stage/objects/ObjectTemplates.h"

namespace Gameplay {

// Returns the engine's object templates. The first call registers all behaviours that templates of court objects may
// name; add new behaviours there.
Platform::ObjectTemplates& CourtTemplates(Platform::Engine& engine);

}  // namespace Gameplay
