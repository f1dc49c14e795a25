#pragma once

namespace App {

// So many probes live through a week of the game, all at once, on a back-end of their own. Tells how it bears them.
// Returns the exit code: a failure when somebody has lost something, or has been forgotten.
int RunProbes(int count);

}  // namespace App
