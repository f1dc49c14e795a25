#pragma once

#include "platform/data/Fields.h"
#include "platform/math/AnimationCurve.h"

// What only the client draws by. A match carries it with the rest of its tuning.
namespace Gameplay {

// When the ball is drawn where: warps its flight time so that what the player sees fits what he has to time.
// Every operation takes the ball's flight time and gives the time to draw.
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
    // From the share of the reference time that has passed to the share that is drawn.
    Platform::AnimationCurve untilContact;
    Platform::AnimationCurve afterStroke;
    Platform::AnimationCurve untilContactWithLatency;
    Platform::AnimationCurve afterStrokeWithLatency;
};

// Which steps a moving player is drawn with: forward, sideways or backward by the cosine between where he looks
// and where he moves, short or long by the way.
class PlayerMovementVisualParamsAsset {
public:
    float SideShortDistanceThreshold() const { return sideShortDistanceThreshold; }
    float BackwardShortDistanceThreshold() const { return backwardShortDistanceThreshold; }
    // Above this one a step is forward, above the next one sideways.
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
    // Shares of the way to their aim that the camera's points go in a second.
    float FollowLerpSpeed() const { return followLerpSpeed; }
    float LookLerpSpeed() const { return lookLerpSpeed; }

    FIELDS(followLerpSpeed, lookLerpSpeed)

private:
    float followLerpSpeed = 0.0f;
    float lookLerpSpeed = 0.0f;
};

}  // namespace Gameplay
