#pragma once

#include "ecs/components/ScoreVariables.h"
#include "model/cards/attributes/GameplayAttributes.h"

namespace Gameplay {

struct ECSScoreByBallHeightWeightComponent;
struct ECSScoreHandicapParametersComponent;

// Calculates the accuracy score of a stroke. The easier the ball is to strike, the higher the score. A higher score
// makes the ball land closer to the player's target.
namespace BallScoreCalculatorUtil {

struct ShotScoreParts {
    float Speed = 0.0f;
    float Distance = 0.0f;
    float Height = 0.0f;
    float HandicapTime = 0.0f;

    float Total() const { return Speed + Height + Distance + HandicapTime; }
};

using Metagame::BallScoringCurves;

ShotScoreParts ShotScore(const BallScoringCurves& curves, const ScoreVariables& variables,
                         const ECSScoreByBallHeightWeightComponent& heightWeight,
                         const ECSScoreHandicapParametersComponent& handicap);

float BallSpeedScoreContribution(const BallScoringCurves& curves, float ballSpeed, float accuracy);
float BallHeightScoreContribution(const BallScoringCurves& curves, float ballHeight, float relativeHeight,
                                  const ECSScoreByBallHeightWeightComponent& heightWeight);
float BallDistanceScoreContribution(const BallScoringCurves& curves, float ballDistance);
float HandicapTimeScoreContribution(const BallScoringCurves& curves,
                                    const ECSScoreHandicapParametersComponent& handicap, float handicapTime);

}  // namespace BallScoreCalculatorUtil
}  // namespace Gameplay
