#pragma once

#include "gameplay/simulation/tuning/NamedCurve.h"
#include "platform/data/Fields.h"

class GameEntity;

namespace Gameplay {

// How strokes, serves and movement are tuned. Times in seconds where nothing else is said.
class GameplayParamsAsset {
public:
    void SetConfiguration(ActiveCurves active) { activeCurves = active; }
    ActiveCurves Configuration() const { return activeCurves; }

    // How far a shot may miss its aim, in metres, by the score of the stroke: 0 to 100.
    float RadialErrorByScore(float score) const { return ErrorByScore().curve.Evaluate(score); }
    const AnimationCurve& RadialErrorByScoreCurve() const { return ErrorByScore().curve; }
    int32_t ScoreByRadialError(float radialError) const;
    // How much hard swipes add to that.
    float RadialErrorMultiplierBySwipeNormalizedSpeed(float normalizedSpeed) const;
    // The swipe speeds at which the first and the second third of the error range end.
    float FirstThirdLimitStdDevErrorNormalizedSpeed() const;
    float SecondThirdLimitStdDevErrorNormalizeSpeed() const;

    // How much later a shot lands, and how much of its speed it loses, by the score of the stroke.
    float TimeToLandIncreaseByScore(float score) const;
    float RelativeNssPenaltyByScore(float score) const;

    // From the share of a player's highest shot speed to the value that names a stroke weak to super strong.
    const AnimationCurve& StrokeSpeedCurve() const { return effectiveStrokeSpeedCurve; }

    float ReachByHandicapTime(float time) const { return reachByHandicapTime.Evaluate(time); }
    // What string skills give back of a score that a hard catch costs.
    float QuickCatchScoreOverride(float normalizedHelp) const {
        return quickCatchScoreOverride.Evaluate(normalizedHelp);
    }
    float LongCatchScoreOverride(float normalizedHelp) const { return longCatchScoreOverride.Evaluate(normalizedHelp); }

    // How long a player needs after a stroke, by the time that he had to spare and by how hard he swiped.
    float NormalizedRecoverTime(float timeSurplus) const {
        return normalizedRecoverTimeByNormalizedTimeSurplus.Evaluate(timeSurplus);
    }
    float RecoverTimeMultiplierWithNormalizedInputSpeed(float speed) const {
        return recoverTimeMultiplierBySwipeNormalizedSpeed.Evaluate(speed);
    }

    float StrokeTimeTolerance() const { return strokeTimeTolerance; }
    // With what a player is given on top.
    static float StrokeToleranceForEntity(const GameEntity& player, const GameplayParamsAsset& parameters);
    float LatencyTolerance() const { return latencyTolerance; }
    float ServeTimeout() const { return serveTimeout; }
    float BotMatchServeTimeout() const { return botMatchServeTimeout; }
    float MoveInputBlockTimeMs() const { return moveInputBlockTimeMs; }

    float LetRestitution() const { return letRestitution; }
    float LetFriction() const { return letFriction; }
    float BallRadius() const { return ballRadius; }

    // Where a player walks by himself between his strokes, and how fast.
    float AutomaticMovementSpeedModifier() const { return automaticMovementSpeedModifier; }
    float AutomaticMovementOffset() const { return automaticMovementOffset; }
    float AutomaticMovementClampValue() const { return automaticMovementClampValue; }

    // Throws a DataError when a choice of curves lacks what the operations above read.
    void OnLoaded() const;

    FIELDS(radialErrorByScoreCurves, radialErrorMultiplierBySwipeNormalizedSpeedCurves, timeToLandIncreaseByScoreCurves,
           relativeNssPenaltyByScoreCurves, effectiveStrokeSpeedCurve, reachByHandicapTime, quickCatchScoreOverride,
           longCatchScoreOverride, normalizedRecoverTimeByNormalizedTimeSurplus,
           recoverTimeMultiplierBySwipeNormalizedSpeed, strokeTimeTolerance, latencyTolerance, serveTimeout,
           botMatchServeTimeout, moveInputBlockTimeMs, letRestitution, letFriction, ballRadius,
           automaticMovementSpeedModifier, automaticMovementOffset, automaticMovementClampValue)

private:
    const NamedInvertibleCurve& ErrorByScore() const {
        return radialErrorByScoreCurves[activeCurves.RadialErrorByScoreIndex];
    }
    const AnimationCurve& ErrorMultiplier() const;

    ActiveCurves activeCurves;
    std::vector<NamedInvertibleCurve> radialErrorByScoreCurves;
    std::vector<NamedCurve> radialErrorMultiplierBySwipeNormalizedSpeedCurves;
    std::vector<NamedCurve> timeToLandIncreaseByScoreCurves;
    std::vector<NamedCurve> relativeNssPenaltyByScoreCurves;
    AnimationCurve effectiveStrokeSpeedCurve;
    AnimationCurve reachByHandicapTime;
    AnimationCurve quickCatchScoreOverride;
    AnimationCurve longCatchScoreOverride;
    AnimationCurve normalizedRecoverTimeByNormalizedTimeSurplus;
    AnimationCurve recoverTimeMultiplierBySwipeNormalizedSpeed;
    float strokeTimeTolerance = 0.0f;
    float latencyTolerance = 0.0f;
    float serveTimeout = 0.0f;
    float botMatchServeTimeout = 0.0f;
    float moveInputBlockTimeMs = 0.0f;
    float letRestitution = 0.0f;
    float letFriction = 0.0f;
    float ballRadius = 0.0f;
    float automaticMovementSpeedModifier = 0.0f;
    float automaticMovementOffset = 0.0f;
    float automaticMovementClampValue = 0.0f;
};

}  // namespace Gameplay
