#pragma once

#include <cstdint>
#include <string>
#include <type_traits>

#include "ecs/components/ScoreVariables.h"
#include "flight/RealisticLetMath.h"
#include "flight/TrajectoryMath.h"
#include "platform/math/Rect.h"

// Functions that decide whether a predicted value and the received value of the same tick count as equal.
namespace Gameplay {

inline bool ApproximatelyFloat(float a, float b) {
    const float difference = a - b;
    return difference >= -0.001f && difference <= 0.001f;
}

// Treats two points as equal if they are less than about 10 micrometres apart.
inline bool ApproximatelyVector(Platform::Vector3 a, Platform::Vector3 b) {
    return (a - b).SqrMagnitude() < 9.99999944e-11f;
}

// These constants are always replaced together, so it's enough if one of them is equal.
inline bool ApproximatelyWorldConstants(const TrajectoryMath::WorldConstants& a,
                                        const TrajectoryMath::WorldConstants& b) {
    return ApproximatelyFloat(a.Power, b.Power) || ApproximatelyFloat(a.Gravity, b.Gravity) ||
           ApproximatelyVector(a.TerminalVelocity, b.TerminalVelocity);
}

inline bool ApproximatelyScoreVariables(const BallScoreCalculatorUtil::ScoreVariables& a,
                                        const BallScoreCalculatorUtil::ScoreVariables& b) {
    return ApproximatelyFloat(a.StrokeDistance, b.StrokeDistance) ||
           ApproximatelyFloat(a.BallSpeedAtStrokePosition, b.BallSpeedAtStrokePosition) ||
           ApproximatelyFloat(a.BallHeight, b.BallHeight) ||
           ApproximatelyFloat(a.BallRelativeHeight, b.BallRelativeHeight) ||
           ApproximatelyFloat(a.HandicapTime, b.HandicapTime) || ApproximatelyFloat(a.Accuracy, b.Accuracy);
}

// Fields of these two types are never compared, because they only depend on the court and the ball.
template <class Field>
inline constexpr bool IsCompared = !std::is_same_v<Field, RealisticLetMath::BallParameters> &&
                                   !std::is_same_v<Field, RealisticLetMath::LetCollisionParameters>;

template <class Field>
bool FieldsAgree(const Field& a, const Field& b) {
    if constexpr (!IsCompared<Field>) {
        return true;
    } else if constexpr (std::is_same_v<Field, float>) {
        return ApproximatelyFloat(a, b);
    } else if constexpr (std::is_same_v<Field, Platform::Vector3>) {
        return ApproximatelyVector(a, b);
    } else if constexpr (std::is_same_v<Field, Platform::Rect>) {
        return ApproximatelyFloat(a.x, b.x) && ApproximatelyFloat(a.y, b.y) && ApproximatelyFloat(a.width, b.width) &&
               ApproximatelyFloat(a.height, b.height);
    } else if constexpr (std::is_same_v<Field, TrajectoryMath::WorldConstants>) {
        return ApproximatelyWorldConstants(a, b);
    } else if constexpr (std::is_same_v<Field, BallScoreCalculatorUtil::ScoreVariables>) {
        return ApproximatelyScoreVariables(a, b);
    } else {
        return a == b;
    }
}

}  // namespace Gameplay
