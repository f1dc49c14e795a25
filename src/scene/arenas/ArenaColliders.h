#pragma once

#include "platform/scene/SceneObject.h"

namespace Utils {

// What a loose ball bounces off: the ground, tagged "Ground", which also takes taps; the walls around it, and what
// stands beside the court.
void AddArenaColliders(Platform::SceneObject& arena);

}  // namespace Utils
