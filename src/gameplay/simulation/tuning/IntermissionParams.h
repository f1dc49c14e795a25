#pragma once

#include <cstdint>

namespace Gameplay {

// The lengths of a match's pauses: after a point, after the end of the match, and for the umpire's call, either with or
// without an official review.
struct IntermissionParams {
    int32_t IntermissionTicks, MatchEndIntermissionTicks, OfficialReviewTicks, NoReviewTicks;
    float IntermissionDuration, MatchEndIntermissionDuration, OfficialReviewDuration, NoReviewDuration;  // in seconds
};

struct StandardIntermissionParams : IntermissionParams {
    explicit StandardIntermissionParams(float unscaledFixedDeltaTime);
};

// Shortens all pauses to one tick, for tutorial lessons that continue immediately.
struct OnboardIntermissionParams : IntermissionParams {
    explicit OnboardIntermissionParams(float unscaledFixedDeltaTime)
        : IntermissionParams{1,
                             1,
                             1,
                             1,
                             unscaledFixedDeltaTime,
                             unscaledFixedDeltaTime,
                             unscaledFixedDeltaTime,
                             unscaledFixedDeltaTime} {}
};

}  // namespace Gameplay
