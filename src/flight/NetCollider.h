#pragma once

#include <array>
#include <optional>

#include "platform/math/Vector3.h"

namespace Gameplay {

using Platform::Vector2;
using Platform::Vector3;

// The point where a flying ball first touches the net, and how far the ball flies until then.
struct NetContact {
    Vector3 point;
    Vector3 normal;  // points from the net to the ball
    float distance = 0.0f;
};

// The net as a flat shape in the plane z = 0. The net is lowest in its middle. Its size is fixed in the code, because
// all devices must calculate the same flight for a ball that touches the net.
class NetCollider {
public:
    static constexpr float PostX = 5.029f;
    static constexpr float PostHeight = 1.07f;
    static constexpr float CenterHeight = 0.914f;

    static constexpr std::array<Vector2, 5> Outline = {
        Vector2{-PostX, 0.0f}, {-PostX, PostHeight}, {0.0f, CenterHeight}, {PostX, PostHeight}, {PostX, 0.0f}};

    // Returns the height of the net at this x coordinate.
    static float HeightAt(float x);

    // Returns the first contact between the net and a sphere that moves in this direction. Returns nothing if the
    // sphere misses the net, or if it already overlaps the net at the start.
    static std::optional<NetContact> SphereCast(Vector3 origin, float radius, Vector3 direction, float maxDistance);
};

}  // namespace Gameplay
