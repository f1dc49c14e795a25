#pragma once

#include "app/play/PlaySettings.h"

namespace App {

// Plays a match on this machine and tells it as it goes, or shows one that was played. Returns the exit code; throws a
// std::exception that says why there is no match.
int Play(const PlaySettings& settings);

}  // namespace App
