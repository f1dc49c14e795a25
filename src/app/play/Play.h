#pragma once

#include "app/play/PlaySettings.h"

namespace App {

// Plays a match on this machine or shows a replay, and prints what happens as text. Returns the exit code. Throws a
// std::exception if that fails.
int Play(const PlaySettings& settings);

}  // namespace App
