#pragma once

#include "app/client/AppManager.h"
#include "app/scenes/SceneSettings.h"

namespace App {

// Begins the game on an engine, which gets a stage.
Marrowvale::AppManager& OpenGame(Platform::Engine& engine, Platform::StageSettings stage, const SceneOptions& options);

// Plays the game in a window until that is closed. Returns the exit code; throws a std::exception that says why it
// cannot begin.
int ShowGame(const SceneSettings& settings);

}  // namespace App
