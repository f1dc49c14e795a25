/*
 * Sets the standard pause lengths in seconds and converts each of them to a whole number of
 * simulation ticks.
 */
#include "gameplay/simulation/tuning/IntermissionParams.h"

#include "platform/math/Mathf.h"

namespace Gameplay {

StandardIntermissionParams::StandardIntermissionParams(float unscaledFixedDeltaTime)
    : IntermissionParams{.IntermissionDuration = 1.2f,
                         .MatchEndIntermissionDuration = 3.0f,
                         .OfficialReviewDuration = 1.6f,
                         .NoReviewDuration = 0.8f} {
    // Calculate all pauses with a whole number of ticks per second.
    const float ticksPerSecond = static_cast<float>(Platform::Mathf::TruncateToInt(1.0f / unscaledFixedDeltaTime));
    // With a step of 0.03 s, 33.3 ticks per second are cut to 33, and 33 * 1.2 = 39.6 is rounded
    // to 40 ticks. A step longer than 1 s would give 0 ticks for each pause.
    IntermissionTicks = Platform::Mathf::RoundToInt(ticksPerSecond * IntermissionDuration);
    OfficialReviewTicks = Platform::Mathf::RoundToInt(ticksPerSecond * OfficialReviewDuration);
    NoReviewTicks = Platform::Mathf::RoundToInt(ticksPerSecond * NoReviewDuration);
    MatchEndIntermissionTicks = Platform::Mathf::RoundToInt(ticksPerSecond * MatchEndIntermissionDuration);
}

}  // namespace Gameplay
