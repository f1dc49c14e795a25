#pragma once

#include "app/play/PlaySettings.h"

namespace App {

// Plays a match on this machine, or shows a replay, and describes it as text. Returns the exit code. Throws a
// std::exception if the match can't be played or shown.
int Play(const PlaySettings& settings);

}  // namespace App
