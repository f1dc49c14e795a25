#pragma once

namespace Gameplay {

// The length of a fixed step in seconds. The whole process shares one value, because all match worlds and their
// look-aheads must use equal steps. It's set before each match, together with the engine's own step.
class FixedStep {
public:
    static float Seconds() { return seconds; }
    static void Set(float value) { seconds = value; }

private:
    static inline float seconds = 0.05f;
};

}  // namespace Gameplay
