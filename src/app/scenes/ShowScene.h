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

// Opens a development scene and runs it until the window is closed. If the settings ask for pictures, takes these
// pictures instead. Returns the exit code. Throws a std::exception if the scene can't be shown.
int ShowScene(const SceneSettings& settings);

}  // namespace App
