#pragma once

#include <vector>

#include "flight/NewTennisBallTrajectory.h"

namespace Gameplay {

struct TrajectoryStep {
    Vector3 Position;
    float Time = 0.0f;
};

// Points along a planned flight, for drawing it. They end at the first bounce, or at the net if the ball doesn't clear
// it, and divide the flight into at least ten intervals.
struct BallTrajectoryPreview {
    // The sample rate is the number of points per second of flight.
    BallTrajectoryPreview(float sampleRate, const NewTennisBallTrajectory& trajectory);

    std::vector<TrajectoryStep> Steps;
};

}  // namespace Gameplay
