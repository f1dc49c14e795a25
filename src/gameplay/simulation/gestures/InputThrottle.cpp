#include "gameplay/simulation/gestures/InputThrottle.h"

#include <algorithm>

namespace Gameplay {

namespace {

constexpr float NoSwipe = 10000.0f;

}  // namespace

size_t InputThrottle::CurrentSlice() const {
    const auto began = std::ranges::find(queue, TouchPhase::Began, &RawInput::Phase);
    const auto ended = std::ranges::find(queue, TouchPhase::Ended, &RawInput::Phase);
    if (ended == queue.end()) return queue.size();
    const auto last = began < ended ? ended : ended + 1;
    return static_cast<size_t>(last - queue.begin());
}

const std::vector<RawInput>& InputThrottle::Consume() {
    const auto end = queue.begin() + static_cast<std::ptrdiff_t>(CurrentSlice());
    consumed.assign(std::make_reverse_iterator(end), std::make_reverse_iterator(queue.begin()));
    queue.erase(queue.begin(), end);
    for (const RawInput& sample : consumed) consumedSwipeTime += sample.DeltaTime;
    const auto ended = std::ranges::find(consumed, TouchPhase::Ended, &RawInput::Phase);
    if (ended != consumed.end()) consumedSwipeTime = 0.0f;
    return consumed;
}

float InputThrottle::GetNotConsumedTime() const {
    float time = 0.0f;
    for (size_t i = 0; i < CurrentSlice(); ++i) time += queue[i].DeltaTime;
    return time;
}

float InputThrottle::GetThrottledSwipeTime() const {
    if (queue.empty() || queue.front().Phase == TouchPhase::Began) return NoSwipe;
    return consumedSwipeTime + GetNotConsumedTime();
}

Vector2 InputThrottle::GetThrottledFirst() {
    if (!queue.empty() && queue.front().Phase == TouchPhase::Began) currentBegin = queue.front().Position;
    return currentBegin;
}

RawInput InputThrottle::GetThrottledRawInput() const {
    if (queue.empty()) return {};
    const auto ended = std::ranges::find(queue, TouchPhase::Ended, &RawInput::Phase);
    return ended == queue.end() ? queue.back() : *ended;
}

}  // namespace Gameplay
