#pragma once

#include "platform/data/Fields.h"
#include "platform/math/AnimationCurve.h"

// Tuning parameters that only affect what the client draws, not how a match is played.
namespace Gameplay {

// Decides where on its path the ball is drawn. This can differ from the ball's simulated position, so that players can
// time their strokes by what they see. Each function takes the simulated ball's flight time and returns the drawn
// ball's flight time.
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
    // Each curve maps simulated flight time to drawn flight time. Both are fractions of a reference time, for example
    // the time until the stroke.
    Platform::AnimationCurve untilContact;
    Platform::AnimationCurve afterStroke;
    Platform::AnimationCurve untilContactWithLatency;
    Platform::AnimationCurve afterStrokeWithLatency;
};

// Decides which steps the animation of a moving player shows. Whether the steps go forward, sideways or backward
// depends on the angle between the player's orientation and the direction to the net. Whether they are short or long
// depends on how far the player moves.
class PlayerMovementVisualParamsAsset {
public:
    float SideShortDistanceThreshold() const { return sideShortDistanceThreshold; }
    float BackwardShortDistanceThreshold() const { return backwardShortDistanceThreshold; }
    // Thresholds for the cosine of the angle between the player's orientation and the direction to the net. The steps
    // go forward above the first threshold, sideways between the two, and backward below the second one.
    float SideAngleThresholdCos() const { return sideAngleThresholdCos; }
    float BackwardAngleThresholdCos() const { return backwardAngleThresholdCos; }

    void OnLoaded() { UpdateAngleThresholds(); }
    void UpdateAngleThresholds();

    FIELDS(sideShortDistanceThreshold, backwardShortDistanceThreshold, backwardAngleAmplitude, sideAngleAmplitude)

private:
    float sideShortDistanceThreshold = 0.0f;
    float backwardShortDistanceThreshold = 0.0f;
    float backwardAngleAmplitude = 0.0f;  // the whole range of directions, in degrees
    float sideAngleAmplitude = 0.0f;      // the range on each side, in degrees
    float backwardAngleThresholdCos = 0.0f;
    float sideAngleThresholdCos = 0.0f;
};

class CameraParametersAsset {
public:
    // The next two functions return how fast the camera moves and turns towards its target, as the fraction of the
    // remaining distance per second.
    float FollowLerpSpeed() const { return followLerpSpeed; }
    float LookLerpSpeed() const { return lookLerpSpeed; }

    FIELDS(followLerpSpeed, lookLerpSpeed)

private:
    float followLerpSpeed = 0.0f;
    float lookLerpSpeed = 0.0f;
};

}  // namespace Gameplay
