#pragma once

#include <vector>

#include "platform/input/Touch.h"

namespace Gameplay {

using Platform::TouchPhase;
using Platform::Vector2;

// One sample of a swipe: where the finger was at a certain time. Positions are in pixels from the lower left corner of
// the screen.
struct RawInput {
    TouchPhase Phase = TouchPhase::Began;
    Vector2 StartPosition;  // where the finger first touched the screen
    Vector2 Position;
    float DeltaTime = 0.0f;  // seconds since the previous sample, 0 for the first
    float Time = 0.0f;       // when the sample was taken, in seconds
};

// Buffers the samples of swipes until the next step of the match, because there can be several frames with new samples
// between two steps. A single step never gets both the start and the end of a swipe, nor the end of one swipe and the
// start of the next.
class InputThrottle {
public:
    void Enqueue(const RawInput& sample) { queue.push_back(sample); }
    bool HasData() const { return !queue.empty(); }

    // Removes and returns the samples for this step of the match, newest first. The result is valid until the next
    // call.
    const std::vector<RawInput>& Consume();

    // Returns the duration of the current swipe in seconds. Returns 10000 if no samples are stored, or if the stored
    // samples begin with a new swipe.
    float GetThrottledSwipeTime() const;
    float GetNotConsumedTime() const;

    // The next two functions return the start and the latest position of the current swipe.
    Vector2 GetThrottledFirst();
    Vector2 GetThrottledLast() const { return GetThrottledRawInput().Position; }
    RawInput GetThrottledRawInput() const;

private:
    // Returns the number of samples that the next step of the match gets. These are the oldest samples in `queue`.
    size_t CurrentSlice() const;

    std::vector<RawInput> queue;  // oldest first
    std::vector<RawInput> consumed;
    Vector2 currentBegin;
    float consumedSwipeTime = 0.0f;
};

}  // namespace Gameplay
