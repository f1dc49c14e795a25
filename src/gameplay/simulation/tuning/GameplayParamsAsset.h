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

    // Returns how far a shot may miss its target, in metres. `score` is the score of the stroke, from 0 to 100.
    float RadialErrorByScore(float score) const { return ErrorByScore().curve.Evaluate(score); }
    const AnimationCurve& RadialErrorByScoreCurve() const { return ErrorByScore().curve; }
    int32_t ScoreByRadialError(float radialError) const;
    // Returns the factor by which the speed of the swipe changes the aim error. Hard swipes are less accurate.
    float RadialErrorMultiplierBySwipeNormalizedSpeed(float normalizedSpeed) const;
    // The swipe speeds at which the first and the second third of the speed range end.
    float FirstThirdLimitStdDevErrorNormalizedSpeed() const;
    float SecondThirdLimitStdDevErrorNormalizeSpeed() const;

    // Penalties for a ball that is hard to play: how many seconds later the shot lands, and by which share the highest
    // swipe speed is reduced.
    float TimeToLandIncreaseByScore(float score) const;
    float RelativeNssPenaltyByScore(float score) const;

    // Maps the speed of a shot, as a share of the player's highest shot speed, to its strength from 0 to 1. The
    // strength decides whether a stroke counts as weak, medium, strong or super strong.
    const AnimationCurve& StrokeSpeedCurve() const { return effectiveStrokeSpeedCurve; }

    float ReachByHandicapTime(float time) const { return reachByHandicapTime.Evaluate(time); }
    // The score after a quick or long catch, from 0 for the lowest to 1 for the highest possible one. `normalizedHelp`
    // is how much the player's string had to help.
    float QuickCatchScoreOverride(float normalizedHelp) const {
        return quickCatchScoreOverride.Evaluate(normalizedHelp);
    }
    float LongCatchScoreOverride(float normalizedHelp) const { return longCatchScoreOverride.Evaluate(normalizedHelp); }

    // How long a player needs to recover after a stroke, depending on the time they had to spare and the speed of the
    // swipe.
    float NormalizedRecoverTime(float timeSurplus) const {
        return normalizedRecoverTimeByNormalizedTimeSurplus.Evaluate(timeSurplus);
    }
    float RecoverTimeMultiplierWithNormalizedInputSpeed(float speed) const {
        return recoverTimeMultiplierBySwipeNormalizedSpeed.Evaluate(speed);
    }

    float StrokeTimeTolerance() const { return strokeTimeTolerance; }
    // Returns the stroke time tolerance plus the player's own extra time, if any.
    static float StrokeToleranceForEntity(const GameEntity& player, const GameplayParamsAsset& parameters);
    float LatencyTolerance() const { return latencyTolerance; }
    float ServeTimeout() const { return serveTimeout; }
    float BotMatchServeTimeout() const { return botMatchServeTimeout; }
    float MoveInputBlockTimeMs() const { return moveInputBlockTimeMs; }

    float LetRestitution() const { return letRestitution; }
    float LetFriction() const { return letFriction; }
    float BallRadius() const { return ballRadius; }

    // Settings for the automatic walk of players between their strokes.
    float AutomaticMovementSpeedModifier() const { return automaticMovementSpeedModifier; }
    float AutomaticMovementOffset() const { return automaticMovementOffset; }
    float AutomaticMovementClampValue() const { return automaticMovementClampValue; }

    // Throws a DataError if a list of curves is empty or a curve has too few keys.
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
