#pragma once

#include "platform/scene/SceneObject.h"

namespace Utils {

// Adds what loose balls can bounce off: the ground, the walls around it, the benches and the umpire's chair. The ground
// is tagged "Ground" and also detects taps.
void AddArenaColliders(Platform::SceneObject& arena);

}  // namespace Utils
