#pragma once

#include "app/client/AppManager.h"
#include "app/scenes/SceneSettings.h"

namespace App {

// Creates a stage for the engine, and starts the game on it.
Marrowvale::AppManager& OpenGame(Platform::Engine& engine, Platform::StageSettings stage, const SceneOptions& options);

// Runs the game until its window is closed, or takes the pictures that the settings ask for. Returns the exit code.
// Throws a std::exception if the game can't start.
int ShowGame(const SceneSettings& settings);

}  // namespace App
