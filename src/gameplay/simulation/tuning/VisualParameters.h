#pragma once

#include "platform/data/Fields.h"
#include "platform/math/AnimationCurve.h"

// Tuning parameters that only affect what the client draws. They are loaded for every match together with the others.
namespace Gameplay {

// Adjusts where on its path the ball is drawn, so that players can time their strokes by what they see. Each function
// takes the ball's flight time and returns the time at which to draw it.
class BallVisualParamesAsset {
public:
    float TranslatedBallVisualTimeUntilStrokeContact(float time, float reference) const;
    float TranslatedBallVisualTimeAfterStroke(float time, float reference) const;
    float TranslatedBallVisualTimeUntilStrokeContactWithLatency(float time, float reference) const;
    float TranslatedBallVisualTimeUntilStrokeContactWithLatency(float time, float reference, float scale) const;
    float TranslatedBallVisualTimeAfterStrokeWithLatency(float time, float reference) const;
    float TranslatedBallParametricVisualTime(float time, float strokeTime, float tolerance) const;
    float TranslatedBallParametricVisualTimeWithLatency(float time, float strokeTime, float tolerance,
                                                        float latency) const;
    float TranslatedBallParametricVisualTimeWithLatencyBeforeReceive(float time, float receiveFreezeTime) const;
    float TranslatedBallParametricVisualTimeWithLatencyAfterReceiveUntilStroke(float time, float receiveDelay,
                                                                               float receiveFreezeTime,
                                                                               float strokeTime) const;
    float TranslatedBallParametricVisualTimeWithLatencyAfterReceive(float time, float receiveDelay, float strokeDelay,
                                                                    float receiveFreezeTime, float strokeTime,
                                                                    float tolerance) const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("ballVisualTimeUntilStrokeContact", self.untilContact);
        visit("ballVisualTimeScaleAfterStroke", self.afterStroke);
        visit("ballVisualTimeUntilStrokeContactWithLatency", self.untilContactWithLatency);
        visit("ballVisualTimeScaleAfterStrokeWithLatency", self.afterStrokeWithLatency);
    }

private:
    // These curves map the elapsed share of the reference time to the share that is drawn.
    Platform::AnimationCurve untilContact;
    Platform::AnimationCurve afterStroke;
    Platform::AnimationCurve untilContactWithLatency;
    Platform::AnimationCurve afterStrokeWithLatency;
};

// Decides which steps a moving player is drawn with. The cosine of the angle between the player's orientation and the
// direction to the net selects forward, sideways or backward steps. The distance selects short or long ones.
class PlayerMovementVisualParamsAsset {
public:
    float SideShortDistanceThreshold() const { return sideShortDistanceThreshold; }
    float BackwardShortDistanceThreshold() const { return backwardShortDistanceThreshold; }
    // If the cosine is above the first threshold, the step is forward. If it's only above the second, the step is
    // sideways.
    float SideAngleThresholdCos() const { return sideAngleThresholdCos; }
    float BackwardAngleThresholdCos() const { return backwardAngleThresholdCos; }

    void OnLoaded() { UpdateAngleThresholds(); }
    void UpdateAngleThresholds();

    FIELDS(sideShortDistanceThreshold, backwardShortDistanceThreshold, backwardAngleAmplitude, sideAngleAmplitude)

private:
    float sideShortDistanceThreshold = 0.0f;
    float backwardShortDistanceThreshold = 0.0f;
    float backwardAngleAmplitude = 0.0f;  // degrees, both sides together
    float sideAngleAmplitude = 0.0f;      // degrees, each side
    float backwardAngleThresholdCos = 0.0f;
    float sideAngleThresholdCos = 0.0f;
};

class CameraParametersAsset {
public:
    // The share of the remaining distance that the camera moves or turns per second.
    float FollowLerpSpeed() const { return followLerpSpeed; }
    float LookLerpSpeed() const { return lookLerpSpeed; }

    FIELDS(followLerpSpeed, lookLerpSpeed)

private:
    float followLerpSpeed = 0.0f;
    float lookLerpSpeed = 0.0f;
};

}  // namespace Gameplay
