#pragma once

#include "gameplay/simulation/tuning/NamedCurve.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "platform/data/Fields.h"

namespace Gameplay {

// The curves from which the accuracy score of a stroke is calculated. Each list contains alternative curves, and every
// character uses one of them.
class CharacterCurveParametersAsset {
public:
    // Returns the character's curve from each list. `types` contains the indices of these curves. If an index is out of
    // range, that curve is missing in the result.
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
