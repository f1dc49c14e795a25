#pragma once

#include <cstdint>

namespace Gameplay {

// How long a match pauses after a point, after its end, and after a call with or without an official review.
struct IntermissionParams {
    int32_t IntermissionTicks, MatchEndIntermissionTicks, OfficialReviewTicks, NoReviewTicks;
    float IntermissionDuration, MatchEndIntermissionDuration, OfficialReviewDuration, NoReviewDuration;  // in seconds
};

struct StandardIntermissionParams : IntermissionParams {
    explicit StandardIntermissionParams(float unscaledFixedDeltaTime);
};

// Pauses of one tick, for lessons that continue immediately.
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
