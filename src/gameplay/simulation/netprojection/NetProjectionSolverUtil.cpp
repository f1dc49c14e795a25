/*
 * Solves the flight equations with air resistance for balls that pass just above the net. The
 * flight time fixes the vertical launch speed, which Getv0y returns. GetPosition takes that value
 * and finds the horizontal speeds at which the ball passes through a net point, and from them the
 * landing points.
 */
#include "gameplay/simulation/netprojection/NetProjectionSolverUtil.h"

#include <cmath>

#include "core/util/VectorExtensionUtil.h"
#include "gameplay/simulation/court/TennisCourtPropertiesAsset.h"

namespace Gameplay::NetProjectionSolverUtil {

using Utils::VectorExtensionUtil::To2d;
using Utils::VectorExtensionUtil::To3d;

namespace {

constexpr float BesideThePosts = 3.0f;
constexpr float AboveTheNet = 0.034f;  // the radius of a ball, in metres

}  // namespace

std::vector<Vector3> GetNetSamplePositions(const TennisCourtPropertiesAsset& court, int32_t count, bool reverse) {
    const float from = court.GetNetDeucePoint().x + BesideThePosts;
    const float to = court.GetNetAdPoint().x - BesideThePosts;
    std::vector<Vector3> samples;
    samples.reserve(static_cast<size_t>(count));
    for (int32_t i = 0; i < count; ++i) {
        // Only the order changes, not the points. From 8 to -8 with 5 samples, the x values are 8,
        // 4, 0, -4, -8, or the reverse.
        const int32_t step = reverse ? count - 1 - i : i;
        const float x =
            from + (to - from) * Platform::Mathf::Clamp01(static_cast<float>(step) / static_cast<float>(count - 1));
        samples.push_back({x, court.GetExpandedNetHeight(x) + AboveTheNet, 0.0f});
    }
    return samples;
}

// Follows from setting the height at timeToLand to 0. With K = 0.1, 1 s, vInf = 50 and a height of
// 1, the result is 5 - 1.1 = 3.9.
float Getv0y(float K, float timeToLand, float vInf, Vector3 ballPosition) {
    return K * timeToLand * vInf - (K * timeToLand + 1.0f) * ballPosition.y / timeToLand;
}

Landings GetPosition(float K, float timeToLand, float vInf, float v0y, Vector3 ballPosition, Vector3 netPoint) {
    const Vector2 way = To2d(netPoint) - To2d(ballPosition);
    const float distance = way.Magnitude();
    const float rise = netPoint.y - ballPosition.y;
    const float b = K * rise + v0y;
    // Eliminating the time at the net leaves a quadratic equation for the horizontal speed v: rise
    // * v² - b * distance * v + K * distance² * (vInf + v0y) = 0.
    const float discriminant =
        b * (b * distance * distance) + (vInf + v0y) * (distance * (-4.0f * rise * distance)) * K;
    Landings landings;
    // No horizontal speed takes the ball through netPoint with this flight time.
    if (discriminant < 0.0f) return landings;
    const float root = std::sqrt(discriminant);
    for (const float speed : {(b * distance - root) / (2.0f * rise), (b * distance + root) / (2.0f * rise)}) {
        // Skip results that aren't possible speeds. If the ball is struck exactly at the height of the net, `rise` is
        // 0, and the division gives infinity or NaN.
        if (!(speed > 0.0f) || !std::isfinite(speed)) continue;
        // Air resistance shortens the way: at 22 m/s for 1 s with K = 0.1, the ball lands 22 / 1.1
        // = 20 m away.
        const Vector2 flight = way.Normalized() * (speed * timeToLand / (K * timeToLand + 1.0f));
        landings.push_back(To3d(To2d(ballPosition) + flight));
    }
    return landings;
}

}  // namespace Gameplay::NetProjectionSolverUtil
