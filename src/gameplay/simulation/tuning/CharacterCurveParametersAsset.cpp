/*
 * Looks up a character's scoring curves by index, one from each list, and returns them by value.
 * The result therefore doesn't depend on the lifetime of this asset, and each lookup can fail
 * without affecting the others.
 */
#include "gameplay/simulation/tuning/CharacterCurveParametersAsset.h"

namespace Gameplay {

namespace {

std::optional<AnimationCurve> CurveOf(const std::vector<NamedCurve>& curves, int16_t type) {
    // With three curves, indices 0 to 2 give a curve, while -1 and 3 give none. An empty list
    // never gives one.
    if (type < 0 || static_cast<size_t>(type) >= curves.size()) return std::nullopt;
    return curves[type].curve;
}

}  // namespace

Metagame::BallScoringCurves CharacterCurveParametersAsset::GetBallScoringCurves(
    const Metagame::BallScoringAttributes& types) const {
    return {
        .ScoreByBallSpeedCurve = CurveOf(scoreByBallSpeedCurves, types.ScoreByBallSpeedCurveType),
        .ScoreByBallRelativeHeightCurve =
            CurveOf(scoreByBallRelativeHeightCurves, types.ScoreByBallRelativeHeightCurveType),
        .ScoreByBallAbsoluteHeightCurve = CurveOf(scoreByBallHeightCurves, types.ScoreByBallAbsoluteHeightCurveType),
        .ScoreByBallDistanceCurve = CurveOf(scoreByBallDistanceCurves, types.ScoreByBallDistanceCurveType),
        .NormalizedScoreByNormalizedHandicapTimeCurve = CurveOf(normalizedScoreByNormalizedHandicapTimeCurves,
                                                                types.NormalizedScoreByNormalizedHandicapTimeCurveType),
    };
}

}  // namespace Gameplay
