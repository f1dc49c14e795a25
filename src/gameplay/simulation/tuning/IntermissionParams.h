#pragma once

#include <cstdint>

namespace Gameplay {

// How long the match pauses after a point, after its end, and around a look at the ball's mark.
struct IntermissionParams {
    int32_t IntermissionTicks, MatchEndIntermissionTicks, OfficialReviewTicks, NoReviewTicks;
    float IntermissionDuration, MatchEndIntermissionDuration, OfficialReviewDuration, NoReviewDuration;  // seconds
};

struct StandardIntermissionParams : IntermissionParams {
    explicit StandardIntermissionParams(float unscaledFixedDeltaTime);
};

// One step each, for lessons that go on at once.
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
