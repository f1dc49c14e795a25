#pragma once

#include "app/scenes/SceneSettings.h"

namespace App {

struct SceneEntry {
    const char* name;
    DevelopmentScene& (*create)(Platform::SceneObject& object, const SceneOptions& options);
};
std::span<const SceneEntry> Scenes();

// Whether there is a display that a window could open on.
bool HasDisplay();

// Shows a development scene until its window is closed, or takes pictures of it. Returns the exit code;
// throws a std::exception that says why there is nothing to see.
int ShowScene(const SceneSettings& settings);

}  // namespace App
