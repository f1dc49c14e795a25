#pragma once

#include "app/client/AppManager.h"
#include "app/scenes/SceneSettings.h"

namespace App {

// Creates the engine's Stage, which provides graphics, sound and input, and starts the game on it.
Marrowvale::AppManager& OpenGame(Platform::Engine& engine, Platform::StageSettings stage, const SceneOptions& options);

// Opens the game and runs it until the window is closed. If the settings ask for pictures, takes these pictures
// instead. Returns the exit code. Throws a std::exception if the game can't start.
int ShowGame(const SceneSettings& settings);

}  // namespace App
