#pragma once

#include <vector>

#include "platform/input/Touch.h"

namespace Gameplay {

using Platform::TouchPhase;
using Platform::Vector2;

// One sample of a swipe. Positions are in pixels from the lower left corner of the screen.
struct RawInput {
    TouchPhase Phase = TouchPhase::Began;
    Vector2 StartPosition;  // where the finger came down
    Vector2 Position;
    float DeltaTime = 0.0f;  // seconds since the previous sample, 0 for the first
    float Time = 0.0f;       // when the sample was taken, in seconds
};

// Stores the samples of swipes, which arrive in each frame, until a step of the match consumes them. A step never gets
// both the start and the end of a swipe, or the end of one swipe and the start of the next.
class InputThrottle {
public:
    void Enqueue(const RawInput& sample) { queue.push_back(sample); }
    bool HasData() const { return !queue.empty(); }

    // Removes and returns the samples that this step may have, newest first. The result is valid until the next call.
    const std::vector<RawInput>& Consume();

    // Returns the duration of the current swipe in seconds. Returns 10000 if no samples are waiting, or if the waiting
    // ones begin with a new swipe.
    float GetThrottledSwipeTime() const;
    float GetNotConsumedTime() const;

    // The start of the current swipe, and its latest position.
    Vector2 GetThrottledFirst();
    Vector2 GetThrottledLast() const { return GetThrottledRawInput().Position; }
    RawInput GetThrottledRawInput() const;

private:
    // Returns how many of the oldest samples the next step may have.
    size_t CurrentSlice() const;

    std::vector<RawInput> queue;  // oldest first
    std::vector<RawInput> consumed;
    Vector2 currentBegin;
    float consumedSwipeTime = 0.0f;
};

}  // namespace Gameplay
