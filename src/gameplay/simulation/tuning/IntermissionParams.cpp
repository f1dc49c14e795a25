#include "gameplay/simulation/tuning/IntermissionParams.h"

#include "platform/math/Mathf.h"

namespace Gameplay {

// Counted in whole ticks a second, so that all pauses have the same second.
StandardIntermissionParams::StandardIntermissionParams(float unscaledFixedDeltaTime) {
    const float ticksPerSecond = static_cast<float>(Platform::Mathf::TruncateToInt(1.0f / unscaledFixedDeltaTime));
    IntermissionTicks = Platform::Mathf::RoundToInt(ticksPerSecond * IntermissionDuration);
    OfficialReviewTicks = Platform::Mathf::RoundToInt(ticksPerSecond * OfficialReviewDuration);
    NoReviewTicks = Platform::Mathf::RoundToInt(ticksPerSecond * NoReviewDuration);
    MatchEndIntermissionTicks = Platform::Mathf::RoundToInt(ticksPerSecond * MatchEndIntermissionDuration);
}

}  // namespace Gameplay
