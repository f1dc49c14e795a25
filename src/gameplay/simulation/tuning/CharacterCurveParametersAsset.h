#pragma once

#include "gameplay/simulation/tuning/NamedCurve.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "platform/data/Fields.h"

namespace Gameplay {

// The curves by which a stroke is graded. A character names the one of each kind that suits him.
class CharacterCurveParametersAsset {
public:
    // A negative type is no curve, and so is one past the end.
    Metagame::BallScoringCurves GetBallScoringCurves(const Metagame::BallScoringAttributes& types) const;

    FIELDS(scoreByBallSpeedCurves, scoreByBallDistanceCurves, scoreByBallHeightCurves, scoreByBallRelativeHeightCurves,
           normalizedScoreByNormalizedHandicapTimeCurves)

private:
    std::vector<NamedCurve> scoreByBallSpeedCurves;
    std::vector<NamedCurve> scoreByBallDistanceCurves;
    std::vector<NamedCurve> scoreByBallHeightCurves;
    std::vector<NamedCurve> scoreByBallRelativeHeightCurves;
    std::vector<NamedCurve> normalizedScoreByNormalizedHandicapTimeCurves;
};

}  // namespace Gameplay
