/*
 * Records the points of a swipe with running times and measures its duration and its latest speed
 * from them.
 */
#include "ecs/components/ECSSwipeBuffer.h"

namespace Gameplay {

namespace {

constexpr float NoSwipe = 10000.0f;
constexpr float InstantSpan = 0.2f;

}  // namespace

void ECSSwipeBuffer::AddPoint(Vector2 position, float deltaTime) {
    const float last = route.empty() ? 0.0f : route.back().Time;
    route.push_back({last + deltaTime, position});
}

float ECSSwipeBuffer::GetSwipeTime() const {
    return route.size() < 2 ? NoSwipe : route.back().Time - route.front().Time;
}

float ECSSwipeBuffer::GetInstantSpeed() const {
    if (route.size() < 2) return NoSwipe;
    const ECSSwipeInputInfo& last = route.back();
    const ECSSwipeInputInfo* start = &route.front();
    for (const ECSSwipeInputInfo& point : route) {
        // Ends at the latest point older than the window. With times 0.1, 0.2, 0.3 and 0.45, the
        // speed is measured from 0.2.
        if (point.Time < last.Time - InstantSpan) start = &point;
    }
    return Distance(start->Position, last.Position) / (last.Time - start->Time);
}

}  // namespace Gameplay
