#pragma once

#include <cstdint>

namespace Gameplay {

// How long the match pauses after a point, after its end, and around a look at the ball's mark.
class StandardIntermissionParams {
public:
    static constexpr float IntermissionDuration = 1.2f;  // seconds
    static constexpr float OfficialReviewDuration = 1.6f;
    static constexpr float NoReviewDuration = 0.8f;
    static constexpr float MatchEndIntermissionDuration = 3.0f;

    explicit StandardIntermissionParams(float unscaledFixedDeltaTime);

    int32_t IntermissionTicks;
    int32_t OfficialReviewTicks;
    int32_t NoReviewTicks;
    int32_t MatchEndIntermissionTicks;
};

}  // namespace Gameplay
