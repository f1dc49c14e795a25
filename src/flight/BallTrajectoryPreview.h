#pragma once

#include <vector>

#include "flight/NewTennisBallTrajectory.h"

namespace Gameplay {

struct TrajectoryStep {
    Vector3 Position;
    float Time = 0.0f;
};

// Points along a planned flight, which are connected to draw the flight's path. The last point is at the first bounce,
// or at the net if the ball doesn't clear it. There are always at least ten intervals between the points.
struct BallTrajectoryPreview {
    // `sampleRate` is the number of points per second of flight.
    BallTrajectoryPreview(float sampleRate, const NewTennisBallTrajectory& trajectory);

    std::vector<TrajectoryStep> Steps;
};

}  // namespace Gameplay
