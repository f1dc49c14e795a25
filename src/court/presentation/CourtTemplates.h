#pragma once

#include "stage/objects/ObjectTemplates.h"

namespace Gameplay {

// The templates of objects, which know this room's behaviours from the first call on. A new behaviour that
// templates name is added there.
Platform::ObjectTemplates& CourtTemplates(Platform::Engine& engine);

}  // namespace Gameplay
