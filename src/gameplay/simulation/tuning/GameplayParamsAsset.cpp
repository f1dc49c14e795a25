/*
 * Evaluates the tuning curves that a stroke depends on. The index in activeCurves selects one
 * curve from each list, so the same call can give different results after SetConfiguration.
 * OnLoaded checks the lists and the key counts that the other methods rely on, as they access
 * curves and keys without checks of their own.
 */
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"

#include "ecs/generated/GameContext.h"
#include "ecs/generated/components/flight.h"
#include "platform/data/DataError.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

int32_t GameplayParamsAsset::ScoreByRadialError(float radialError) const {
    // Uses the inverse of the curve that RadialErrorByScore evaluates, and drops the fraction:
    // 72.9 becomes a score of 72.
    return Platform::Mathf::TruncateToInt(ErrorByScore().inverse.Evaluate(radialError));
}

const AnimationCurve& GameplayParamsAsset::ErrorMultiplier() const {
    const int active = activeCurves.RadialErrorMultiplierByNormalizedSwipeSpeedIndex;
    return radialErrorMultiplierBySwipeNormalizedSpeedCurves[active].curve;
}

float GameplayParamsAsset::RadialErrorMultiplierBySwipeNormalizedSpeed(float normalizedSpeed) const {
    return ErrorMultiplier().Evaluate(normalizedSpeed);
}

float GameplayParamsAsset::FirstThirdLimitStdDevErrorNormalizedSpeed() const {
    // The thresholds are key times of the active multiplier curve, so editing the second or fourth
    // key also moves the border between the swipe groups.
    return ErrorMultiplier().Keys()[1].time;
}

float GameplayParamsAsset::SecondThirdLimitStdDevErrorNormalizeSpeed() const {
    return ErrorMultiplier().Keys()[3].time;
}

float GameplayParamsAsset::TimeToLandIncreaseByScore(float score) const {
    return timeToLandIncreaseByScoreCurves[activeCurves.TimeToLandIncreaseByScoreIndex].curve.Evaluate(score);
}

float GameplayParamsAsset::RelativeNssPenaltyByScore(float score) const {
    return relativeNssPenaltyByScoreCurves[activeCurves.RelativeNssPenaltyByScoreIndex].curve.Evaluate(score);
}

float GameplayParamsAsset::StrokeToleranceForEntity(const GameEntity& player, const GameplayParamsAsset& parameters) {
    // Players without the component get no extra time. With a tolerance of 0.2 s and a delay of
    // 0.5 s, the result is 0.7 s, which StrokeWindowTicks converts to whole ticks.
    const float delay = player.hasECSDelayStrokeTolerance() ? player.eCSDelayStrokeTolerance().secondsToDelay : 0.0f;
    return parameters.strokeTimeTolerance + delay;
}

void GameplayParamsAsset::OnLoaded() const {
    if (radialErrorByScoreCurves.empty() || radialErrorMultiplierBySwipeNormalizedSpeedCurves.empty() ||
        timeToLandIncreaseByScoreCurves.empty() || relativeNssPenaltyByScoreCurves.empty()) {
        throw Platform::DataError("each list of curves needs at least one curve");
    }
    // Checks all curves and not just the active one, because SetConfiguration can select another
    // one later.
    for (const NamedCurve& multiplier : radialErrorMultiplierBySwipeNormalizedSpeedCurves) {
        // The highest key index in use is 3, so four keys are the minimum.
        if (multiplier.curve.Keys().size() < 4) {
            throw Platform::DataError(
                "radialErrorMultiplierBySwipeNormalizedSpeedCurves: \"" + multiplier.name +
                "\" needs at least 4 keys, because the second and fourth divide the swipe speeds into thirds");
        }
    }
}

}  // namespace Gameplay
