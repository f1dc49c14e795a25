#pragma once

#include "gameplay/simulation/tuning/NamedCurve.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "platform/data/Fields.h"

namespace Gameplay {

// The curves from which the score of a stroke is calculated. Each character uses one curve from each list.
class CharacterCurveParametersAsset {
public:
    // `types` contains an index into each list. If an index is out of range, the result has no such curve.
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
