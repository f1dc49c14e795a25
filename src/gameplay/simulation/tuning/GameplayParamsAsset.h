#pragma once

#include "gameplay/simulation/tuning/NamedCurve.h"
#include "platform/data/Fields.h"

class GameEntity;

namespace Gameplay {

// Tuning parameters for strokes, serves and movement. Times are in seconds, unless the name says otherwise.
class GameplayParamsAsset {
public:
    void SetConfiguration(ActiveCurves active) { activeCurves = active; }
    ActiveCurves Configuration() const { return activeCurves; }

    // Returns how widely strokes scatter around their target, as a standard deviation in metres. `score` is the
    // accuracy score of the stroke, from 0 to 100.
    float RadialErrorByScore(float score) const { return ErrorByScore().curve.Evaluate(score); }
    const AnimationCurve& RadialErrorByScoreCurve() const { return ErrorByScore().curve; }
    int32_t ScoreByRadialError(float radialError) const;
    // Returns the factor by which the speed of the swipe increases or reduces the aim error. Fast swipes are less
    // accurate.
    float RadialErrorMultiplierBySwipeNormalizedSpeed(float normalizedSpeed) const;
    // The next two functions return the thresholds between slow and medium swipes, and between medium and fast swipes.
    // The three groups have different aim errors.
    float FirstThirdLimitStdDevErrorNormalizedSpeed() const;
    float SecondThirdLimitStdDevErrorNormalizeSpeed() const;

    // The next two functions return the penalties for striking a ball that is hard to play: how many seconds later the
    // shot lands, and by which fraction the maximum swipe speed is reduced.
    float TimeToLandIncreaseByScore(float score) const;
    float RelativeNssPenaltyByScore(float score) const;

    // The curve that maps the speed of a shot to its strength from 0 to 1. The speed is given as a fraction of the
    // player's maximum shot speed. The strength decides whether a stroke counts as weak, medium, strong or super
    // strong.
    const AnimationCurve& StrokeSpeedCurve() const { return effectiveStrokeSpeedCurve; }

    float ReachByHandicapTime(float time) const { return reachByHandicapTime.Evaluate(time); }
    // If the player's racket string helped them to reach the ball in time, their stroke gets a fixed accuracy score.
    // The next two functions return this score: 0 stands for the lowest possible score, and 1 for the highest one.
    // `normalizedHelp` says how much help the player needed, from 0 to 1.
    float QuickCatchScoreOverride(float normalizedHelp) const {
        return quickCatchScoreOverride.Evaluate(normalizedHelp);
    }
    float LongCatchScoreOverride(float normalizedHelp) const { return longCatchScoreOverride.Evaluate(normalizedHelp); }

    // The next two functions determine how long a player needs to recover after a stroke. The first one depends on how
    // early the player reached the ball, the second one on the speed of the swipe.
    float NormalizedRecoverTime(float timeSurplus) const {
        return normalizedRecoverTimeByNormalizedTimeSurplus.Evaluate(timeSurplus);
    }
    float RecoverTimeMultiplierWithNormalizedInputSpeed(float speed) const {
        return recoverTimeMultiplierBySwipeNormalizedSpeed.Evaluate(speed);
    }

    float StrokeTimeTolerance() const { return strokeTimeTolerance; }
    // Returns how many seconds after the ideal moment the player can still strike the ball. Includes the extra time
    // that a player has in a tutorial.
    static float StrokeToleranceForEntity(const GameEntity& player, const GameplayParamsAsset& parameters);
    float LatencyTolerance() const { return latencyTolerance; }
    float ServeTimeout() const { return serveTimeout; }
    float BotMatchServeTimeout() const { return botMatchServeTimeout; }
    float MoveInputBlockTimeMs() const { return moveInputBlockTimeMs; }

    float LetRestitution() const { return letRestitution; }
    float LetFriction() const { return letFriction; }
    float BallRadius() const { return ballRadius; }

    // The next three settings control how players walk automatically between their strokes.
    float AutomaticMovementSpeedModifier() const { return automaticMovementSpeedModifier; }
    float AutomaticMovementOffset() const { return automaticMovementOffset; }
    float AutomaticMovementClampValue() const { return automaticMovementClampValue; }

    // Throws a DataError if a list of curves is empty or if a curve has too few keys.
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
