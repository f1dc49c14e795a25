#pragma once

namespace Gameplay {

// The length of a fixed step in seconds. One value for the process: the worlds of client and server and all
// their look-aheads must step alike. The match set-up sets it together with the engine's own step.
class FixedStep {
public:
    static float Seconds() { return seconds; }
    static void Set(float value) { seconds = value; }

private:
    static inline float seconds = 0.05f;
};

}  // namespace Gameplay
