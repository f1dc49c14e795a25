#pragma once

namespace Gameplay {

// The length of a simulation step in seconds. All match worlds of the process share this value, because simulations
// that look ahead must use the same steps as the match. It's set before each match, together with the engine's own
// step.
class FixedStep {
public:
    static float Seconds() { return seconds; }
    static void Set(float value) { seconds = value; }

private:
    static inline float seconds = 0.05f;
};

}  // namespace Gameplay
