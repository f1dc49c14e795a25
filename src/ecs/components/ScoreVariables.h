#pragma once

#include "platform/data/Fields.h"

namespace Gameplay::BallScoreCalculatorUtil {

// The properties of a planned stroke from which its accuracy score is calculated.
struct ScoreVariables {
    float StrokeDistance = 0.0f;
    float BallSpeedAtStrokePosition = 0.0f;
    float BallHeight = 0.0f;
    float BallRelativeHeight = 0.0f;
    float HandicapTime = 0.0f;
    float Accuracy = 0.0f;

    FIELDS(StrokeDistance, BallSpeedAtStrokePosition, BallHeight, BallRelativeHeight, HandicapTime, Accuracy)
    friend bool operator==(const ScoreVariables&, const ScoreVariables&) = default;
};

}  // namespace Gameplay::BallScoreCalculatorUtil
