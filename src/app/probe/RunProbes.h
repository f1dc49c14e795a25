#pragma once

namespace App {

// Simulates a week of the game for this many players at once, on a separate back-end, and prints how fast the back-end
// responds. Returns the exit code, which isn't 0 if a player has lost any data or can't continue.
int RunProbes(int count);

}  // namespace App
