#pragma once

#include "platform/scene/SceneObject.h"

namespace Utils {

// Adds the colliders that loose balls bounce off: the ground, the walls around it, the benches and the umpire's chair.
// The ground's collider has the tag "Ground", and is also used to detect taps.
void AddArenaColliders(Platform::SceneObject& arena);

}  // namespace Utils
