#pragma once

#include <vector>

#include "flight/NewTennisBallTrajectory.h"

namespace Gameplay {

struct TrajectoryStep {
    Vector3 Position;
    float Time = 0.0f;
};

// Points along a planned flight, for drawing it: until it bounces or meets the net. Short flights get at
// least ten intervals.
struct BallTrajectoryPreview {
    // The rate is in samples per second of flight.
    BallTrajectoryPreview(float sampleRate, const NewTennisBallTrajectory& trajectory);

    std::vector<TrajectoryStep> Steps;
};

}  // namespace Gameplay
