#pragma once

namespace Gameplay::BallScoreCalculatorUtil {

// What a planned contact with the ball is graded by.
struct ScoreVariables {
    float StrokeDistance = 0.0f;
    float BallSpeedAtStrokePosition = 0.0f;
    float BallHeight = 0.0f;
    float BallRelativeHeight = 0.0f;
    float HandicapTime = 0.0f;
    float Accuracy = 0.0f;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("StrokeDistance", self.StrokeDistance);
        visit("BallSpeedAtStrokePosition", self.BallSpeedAtStrokePosition);
        visit("BallHeight", self.BallHeight);
        visit("BallRelativeHeight", self.BallRelativeHeight);
        visit("HandicapTime", self.HandicapTime);
        visit("Accuracy", self.Accuracy);
    }
    friend bool operator==(const ScoreVariables&, const ScoreVariables&) = default;
};

}  // namespace Gameplay::BallScoreCalculatorUtil
