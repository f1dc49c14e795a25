#pragma once

#include <array>
#include <optional>

#include "platform/math/Vector3.h"

namespace Gameplay {

using Platform::Vector2;
using Platform::Vector3;

// Where a moving sphere touches the net.
struct NetContact {
    Vector3 point;
    Vector3 normal;  // from the net to the ball
    float distance = 0.0f;
};

// The net as a flat shape in the plane z = 0: upright at both posts, lowest in its middle. The same numbers on
// every machine, since a touched net decides where the ball goes on.
class NetCollider {
public:
    static constexpr float PostX = 5.029f;
    static constexpr float PostHeight = 1.07f;
    static constexpr float CenterHeight = 0.914f;

    static constexpr std::array<Vector2, 5> Outline = {
        Vector2{-PostX, 0.0f}, {-PostX, PostHeight}, {0.0f, CenterHeight}, {PostX, PostHeight}, {PostX, 0.0f}};

    // The height of the cord above a place on the net line.
    static float HeightAt(float x);

    // The first contact of a sphere on its way; none for one that overlaps the net from the start.
    static std::optional<NetContact> SphereCast(Vector3 origin, float radius, Vector3 direction, float maxDistance);
};

}  // namespace Gameplay
