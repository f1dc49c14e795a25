#pragma once

#include <vector>

#include "platform/input/Touch.h"

namespace Gameplay {

using Platform::TouchPhase;
using Platform::Vector2;

// One moment of a swipe. Positions are pixels from the lower left corner of the screen.
struct RawInput {
    TouchPhase Phase = TouchPhase::Began;
    Vector2 StartPosition;  // where the finger came down
    Vector2 Position;
    float DeltaTime = 0.0f;  // since the sample before, 0 for the first
    float Time = 0.0f;       // when it was taken
};

// Keeps the samples of swipes between the frames that bring them and the steps that take them. Beginning and
// end of a swipe never come in the same step, nor do the end of one and the beginning of the next.
class InputThrottle {
public:
    void Enqueue(const RawInput& sample) { queue.push_back(sample); }
    bool HasData() const { return !queue.empty(); }

    // Takes what may be had now, newest first; nothing when there is none. To be read before the next call.
    const std::vector<RawInput>& Consume();

    // For how long the swipe under way has lasted, or 10000 when none of it has been consumed.
    float GetThrottledSwipeTime() const;
    float GetNotConsumedTime() const;

    // Where the latest swipe began, and where it has got to.
    Vector2 GetThrottledFirst();
    Vector2 GetThrottledLast() const { return GetThrottledRawInput().Position; }
    RawInput GetThrottledRawInput() const;

private:
    // How many samples from the oldest on may be had now.
    size_t CurrentSlice() const;

    std::vector<RawInput> queue;  // oldest first
    std::vector<RawInput> consumed;
    Vector2 currentBegin;
    float consumedSwipeTime = 0.0f;
};

}  // namespace Gameplay
