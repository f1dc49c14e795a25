#pragma once

#include "app/scenes/SceneSettings.h"

namespace App {

struct SceneEntry {
    const char* name;
    DevelopmentScene& (*create)(Platform::SceneObject& object, const SceneOptions& options);
};
std::span<const SceneEntry> Scenes();

// Returns true if there is a display on which a window can open.
bool HasDisplay();

// Shows a development scene until its window is closed, or takes pictures of it. Returns the exit code. Throws a
// std::exception if the scene can't be shown.
int ShowScene(const SceneSettings& settings);

}  // namespace App
