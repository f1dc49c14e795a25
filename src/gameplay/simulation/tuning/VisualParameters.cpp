/*
 * Computes the drawn ball's flight time from the simulated one, and the cosines that divide a
 * moving player's steps by direction. The ball functions turn a time into a fraction of a
 * reference time, evaluate a curve there and scale the result back. Some of them add a part until
 * the stroke and a part after it, so that one call covers the whole flight. The cosines are stored
 * results and must be calculated again when the angle amplitudes change.
 */
#include "gameplay/simulation/tuning/VisualParameters.h"

#include <cmath>

#include "platform/math/Mathf.h"

namespace Gameplay {

namespace {

// Maps a time with a curve. The curve's input and output are fractions of the reference time. Returns the time
// unchanged if the reference time is 0.
float Warp(const Platform::AnimationCurve& curve, float time, float reference) {
    if (reference == 0.0f) return time;
    // If the curve gives 0.25 for 0.5, a time of 0.4 with a reference of 0.8 becomes 0.25 * 0.8 =
    // 0.2.
    return curve.Evaluate(time / reference) * reference;
}

}  // namespace

float BallVisualParamesAsset::TranslatedBallVisualTimeUntilStrokeContact(float time, float reference) const {
    return Warp(untilContact, time, reference);
}

float BallVisualParamesAsset::TranslatedBallVisualTimeAfterStroke(float time, float reference) const {
    return Warp(afterStroke, time, reference);
}

float BallVisualParamesAsset::TranslatedBallVisualTimeUntilStrokeContactWithLatency(float time, float reference) const {
    return Warp(untilContactWithLatency, time, reference);
}

float BallVisualParamesAsset::TranslatedBallVisualTimeUntilStrokeContactWithLatency(float time, float reference,
                                                                                    float scale) const {
    // Here the reference only scales the input, and the output has its own scale. There is no
    // special case for 0 as in Warp, so the reference must not be 0.
    return untilContactWithLatency.Evaluate(time / reference) * scale;
}

float BallVisualParamesAsset::TranslatedBallVisualTimeAfterStrokeWithLatency(float time, float reference) const {
    return Warp(afterStrokeWithLatency, time, reference);
}

float BallVisualParamesAsset::TranslatedBallParametricVisualTime(float time, float strokeTime, float tolerance) const {
    // Until strokeTime + tolerance, fmax keeps the second part's input at 0. Later, the first
    // part's input is above 1, so the sum also depends on how that curve continues past 1.
    return Warp(untilContact, time, strokeTime) +
           Warp(afterStroke, std::fmax(time - strokeTime - tolerance, 0.0f), tolerance);
}

float BallVisualParamesAsset::TranslatedBallParametricVisualTimeWithLatency(float time, float strokeTime,
                                                                            float tolerance, float latency) const {
    // The second part begins once the latency has passed after the stroke, and tolerance only
    // scales its curve. With a strokeTime of 0.8 and a latency of 0.1, a time of 1.0 enters it as
    // 0.1.
    return Warp(untilContactWithLatency, time, strokeTime) +
           Warp(afterStrokeWithLatency, std::fmax(time - strokeTime - latency, 0.0f), tolerance);
}

float BallVisualParamesAsset::TranslatedBallParametricVisualTimeWithLatencyBeforeReceive(
    float time, float receiveFreezeTime) const {
    return Warp(untilContactWithLatency, time, receiveFreezeTime);
}

float BallVisualParamesAsset::TranslatedBallParametricVisualTimeWithLatencyAfterReceiveUntilStroke(
    float time, float receiveDelay, float receiveFreezeTime, float strokeTime) const {
    if (strokeTime == 0.0f) return time;
    const float drawnAtReceive = Warp(untilContactWithLatency, receiveDelay, receiveFreezeTime);
    // A curve value of 0 continues from the time drawn at the reception, and 1 reaches strokeTime.
    // If drawnAtReceive is 0.2 and strokeTime is 1.0, a curve value of 0.5 gives 0.2 + 0.8 * 0.5 =
    // 0.6.
    return drawnAtReceive +
           (strokeTime - drawnAtReceive) * untilContactWithLatency.Evaluate((time - receiveDelay) / strokeTime);
}

float BallVisualParamesAsset::TranslatedBallParametricVisualTimeWithLatencyAfterReceive(float time, float receiveDelay,
                                                                                        float strokeDelay,
                                                                                        float receiveFreezeTime,
                                                                                        float strokeTime,
                                                                                        float tolerance) const {
    return TranslatedBallParametricVisualTimeWithLatencyAfterReceiveUntilStroke(time, receiveDelay, receiveFreezeTime,
                                                                                strokeTime) +
           Warp(afterStrokeWithLatency, time - strokeDelay, tolerance);
}

void PlayerMovementVisualParamsAsset::UpdateAngleThresholds() {
    // 180 degrees is straight backward, with half of the backward range on each side of it.
    // Amplitudes of 90 backward and 60 sideways give cos(135°) = -0.71 and cos(75°) = 0.26.
    const float halfBackward = 0.5f * backwardAngleAmplitude;
    backwardAngleThresholdCos = std::cos((180.0f - halfBackward) * Platform::Mathf::Deg2Rad);
    sideAngleThresholdCos = std::cos((180.0f - (halfBackward + sideAngleAmplitude)) * Platform::Mathf::Deg2Rad);
}

}  // namespace Gameplay
