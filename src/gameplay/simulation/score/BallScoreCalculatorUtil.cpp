/*
 * Turns the measurements of a stroke into four separate score parts by looking them up in the
 * character's curves. `ShotScore` gathers the parts without adding them up; `Total` does that.
 */
#include "gameplay/simulation/score/BallScoreCalculatorUtil.h"

#include "ecs/generated/components/movement.h"

namespace Gameplay::BallScoreCalculatorUtil {

namespace {

// A missing curve contributes nothing to the score.
float Evaluate(const std::optional<Platform::AnimationCurve>& curve, float value) {
    return curve ? curve->Evaluate(value) : 0.0f;
}

}  // namespace

ShotScoreParts ShotScore(const BallScoringCurves& curves, const ScoreVariables& variables,
                         const ECSScoreByBallHeightWeightComponent& heightWeight,
                         const ECSScoreHandicapParametersComponent& handicap) {
    return {
        .Speed = BallSpeedScoreContribution(curves, variables.BallSpeedAtStrokePosition, variables.Accuracy),
        .Distance = BallDistanceScoreContribution(curves, variables.StrokeDistance),
        .Height = BallHeightScoreContribution(curves, variables.BallHeight, variables.BallRelativeHeight, heightWeight),
        .HandicapTime = HandicapTimeScoreContribution(curves, handicap, variables.HandicapTime),
    };
}

// Accuracy scales the speed before the lookup, so it must not be zero. A ball speed of 30 with an
// accuracy of 1.5 is scored like 20 with an accuracy of 1.
float BallSpeedScoreContribution(const BallScoringCurves& curves, float ballSpeed, float accuracy) {
    return Evaluate(curves.ScoreByBallSpeedCurve, ballSpeed / accuracy);
}

// The weights are applied as they are, without dividing by their sum.
float BallHeightScoreContribution(const BallScoringCurves& curves, float ballHeight, float relativeHeight,
                                  const ECSScoreByBallHeightWeightComponent& heightWeight) {
    return heightWeight.Relative * Evaluate(curves.ScoreByBallRelativeHeightCurve, relativeHeight) +
           heightWeight.Absolute * Evaluate(curves.ScoreByBallAbsoluteHeightCurve, ballHeight);
}

float BallDistanceScoreContribution(const BallScoringCurves& curves, float ballDistance) {
    return Evaluate(curves.ScoreByBallDistanceCurve, ballDistance);
}

// The curve works on shares of the maximum: 0.25 seconds with a `MaxPenalizedTime` of 0.5 reads it
// at 0.5, and `MaxPenalty` scales the result.
float HandicapTimeScoreContribution(const BallScoringCurves& curves,
                                    const ECSScoreHandicapParametersComponent& handicap, float handicapTime) {
    return Evaluate(curves.NormalizedScoreByNormalizedHandicapTimeCurve, handicapTime / handicap.MaxPenalizedTime) *
           handicap.MaxPenalty;
}

}  // namespace Gameplay::BallScoreCalculatorUtil
