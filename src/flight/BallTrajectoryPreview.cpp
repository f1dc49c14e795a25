/*
 * Samples the flight at even intervals from the launch, then adds the exact end point, which the
 * loop itself may step over.
 */
#include "flight/BallTrajectoryPreview.h"

#include <algorithm>

namespace Gameplay {

BallTrajectoryPreview::BallTrajectoryPreview(float sampleRate, const NewTennisBallTrajectory& trajectory) {
    float end = trajectory.TimeTillNthBounce(1);
    if (!trajectory.ClearsNet()) end = std::min(end, std::max(trajectory.CrossNetTime(), 0.0f));

    constexpr int FewestIntervals = 10;
    const int samples = Platform::Mathf::TruncateToInt(end * sampleRate);
    // A flight of 0.5 s at 10 points per second would give 5 intervals, so it's cut into ten of
    // 0.05 s.
    const float interval = samples >= FewestIntervals ? 1.0f / sampleRate : end / FewestIntervals;
    Steps.reserve(static_cast<size_t>(std::max(samples, FewestIntervals)) + 2);
    float time = 0.0f;
    do {
        Steps.push_back({trajectory.PositionAtTime(time), time});
        time += interval;
    } while (time < end);
    Steps.push_back({trajectory.PositionAtTime(end), end});
}

}  // namespace Gameplay
