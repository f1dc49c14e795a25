#pragma once

#include <cmath>

#include "gameplay/simulation/ball/BallLanding.h"

namespace Gameplay {

// Where a ball's mark is seen. Serves are judged by the middle of a service box's inner lines, whose paint reaches
// further. So the mark is as far from the paint as it is from there, and nobody sees a fault on the line.
inline OfficialReviewUtil::BallEllipse DrawnMark(const NewTennisBallTrajectory& trajectory) {
    constexpr float HalfLine = 0.03f, ServiceLine = 6.4f;  // as Court.glsl paints them
    constexpr float Near = 0.2f;                           // farther away no mark reaches them
    OfficialReviewUtil::BallEllipse mark = GetBallEllipse(trajectory);
    auto& [x, z] = mark.Position;
    const float behindBox = std::abs(z) - ServiceLine;
    if (behindBox > Near) return mark;
    if (std::abs(x) < Near) x += std::copysign(HalfLine, x);
    if (behindBox > 0.0f) z += std::copysign(HalfLine, z);
    return mark;
}

}  // namespace Gameplay
