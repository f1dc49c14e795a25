#pragma once

#include <vector>

#include "platform/math/Vector2.h"

namespace Gameplay {

using Platform::Vector2;

struct ECSSwipeInputInfo {
    float Time = 0.0f;  // seconds since the swipe began
    Vector2 Position;   // on the screen
};

// The points on the screen that a swipe has touched, in chronological order.
class ECSSwipeBuffer {
public:
    void AddPoint(Vector2 position, float deltaTime);
    void Clear() { route.clear(); }

    // The next two functions return 10000 if the swipe has fewer than two points.
    float GetSwipeTime() const;
    float GetInstantSpeed() const;  // over the last 0.2 seconds

    static float GetSwipeLength(Vector2 first, Vector2 last) { return Distance(first, last); }
    // The next three functions throw a std::out_of_range if the swipe has no points.
    Vector2 GetSwipeVector() const { return GetLastPoint() - GetFirstPoint(); }
    Vector2 GetFirstPoint() const { return route.at(0).Position; }
    Vector2 GetLastPoint() const { return route.at(route.size() - 1).Position; }

    const std::vector<ECSSwipeInputInfo>& Points() const { return route; }

private:
    std::vector<ECSSwipeInputInfo> route;
};

}  // namespace Gameplay
