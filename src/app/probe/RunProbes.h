#pragma once

namespace App {

// Tests the back-end: simulates a week of the game for `count` players at the same time, and prints how fast the
// back-end answers. Returns the exit code, which isn't 0 if a player has lost data or got stuck.
int RunProbes(int count);

}  // namespace App
