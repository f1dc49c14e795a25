#pragma once

#include <cmath>

#include "gameplay/simulation/ball/BallLanding.h"

namespace Gameplay {

// Returns where to draw the ball's mark. A serve is judged by the middle of the service box's lines, but the painted
// lines are 6 cm wide. A serve that is out could therefore seem to touch a line. To avoid this, marks near these lines
// are moved outwards by half a line's width.
inline OfficialReviewUtil::BallEllipse DrawnMark(const NewTennisBallTrajectory& trajectory) {
    constexpr float HalfLine = 0.03f, ServiceLine = 6.4f;  // in metres, as in Court.glsl
    constexpr float Near = 0.2f;                           // marks that are further away can't touch these lines
    OfficialReviewUtil::BallEllipse mark = GetBallEllipse(trajectory);
    auto& [x, z] = mark.Position;
    const float behindBox = std::abs(z) - ServiceLine;
    if (behindBox > Near) return mark;
    if (std::abs(x) < Near) x += std::copysign(HalfLine, x);
    if (behindBox > 0.0f) z += std::copysign(HalfLine, z);
    return mark;
}

}  // namespace Gameplay
