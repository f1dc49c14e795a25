/*
 * Finds the flight time to a target and turns it into a launch velocity. PrincipalTarget reduces
 * the target to a distance ahead and a height, and the two static solvers search for the inverse
 * of the flight time, one for a given launch speed and the other for the lowest speed. A time of 0
 * becomes an empty optional, or the zero vector in GetShotLaunchVelocity. MakeSafeShot instead
 * lengthens the flight until the ball clears the net.
 */
#include "flight/TrajectoryPlanner.h"

#include <algorithm>

namespace Gameplay {

namespace {

// The two functions below find a root by Newton's method. At first, they multiply each step by LongStep to get close to
// the root sooner. After a step has gone past the root, they continue with normal steps.
constexpr double LongStep = 1.9;
constexpr double Precision = 1e6;  // roots have an error of at most one millionth

// Returns false for zero, negative numbers and NaN. The formulas below give NaN if the target is out of reach.
constexpr bool IsPositive(double value) { return value > 0.0; }

}  // namespace

float TrajectoryPlanner::GetTimeToTargetRGivenInitialSpeedSPrincipalSpace(double k, double vInfinity, double rX,
                                                                          double rY, double s, bool highArc) {
    // Search for m = 1 / time. The launch speed that reaches the target in this time equals s if R2 m⁴ + A1 m³ + C m² +
    // Bk m + W = 0.
    const double kx = k * rX;
    const double R2 = rX * rX + rY * rY;
    const double A1 = 2.0 * k * R2;
    const double B = 2.0 * k * rY * vInfinity;
    const double C = kx * kx + B - s * s;
    const double Bk = B * k;
    const double W = k * vInfinity * (k * vInfinity);
    const auto G = [&](double m) { return m * (W + m * (Bk + m * (C + m * (A1 + R2 * m)))); };
    // G is the polynomial times m, and H is m² times the derivative of the polynomial divided by
    // m. G / H is therefore a Newton step for the divided form, which has the same positive roots.
    const auto H = [&](double m) { return m * m * (C + 2.0 * A1 * m + 3.0 * R2 * m * m) - W; };

    // The forward launch speed is rX * (m + k), so it is at least kx, and this root is the most
    // that remains for the vertical part. If s is less than kx, the target is out of reach, and
    // the start value becomes NaN or negative, which ends in a result of 0.
    const double forwardRoot = std::sqrt(s * s - kx * kx);
    double m;
    if (highArc) {
        const double c = forwardRoot - k * rY;
        // This form of the quadratic solution also works for a level target, where the usual one
        // would divide by rY = 0. With rY = 0, k * vInfinity = 5 and c = 20, m is 10 / 40 = 0.25,
        // a flight of 4 s.
        m = 2.0 * k * vInfinity / (c + std::sqrt(c * c - 2.0 * B));
    } else if (rY < 0.0) {
        const double l = -forwardRoot - k * rY;
        // Both values are upper limits for m, the first from the forward speed and the second from
        // the steepest possible downward launch. The smaller one is closer to the root.
        m = std::min(s / rX - k, (l - std::sqrt(l * l - 2.0 * B)) / (2.0 * rY));
    } else {
        // Starts with a straight flight without gravity. For s = 20, a distance of 20 and k = 0.1,
        // m is 0.9, or 1.11 s.
        m = s / std::sqrt(R2) - k;
    }

    constexpr int MaxEvaluations = 12;
    // The high arc is the smaller root, approached from below where H is negative. The low arc is
    // the larger root, approached from above where H is positive. The sign of side lets the same
    // tests serve both.
    const double side = highArc ? -Precision : Precision;
    int i = 0;
    double last = 0.0;
    while (IsPositive(m) && IsPositive(side * H(m)) && IsPositive(G(m))) {
        last = G(m) / H(m);
        m -= LongStep * last;
        if (++i == MaxEvaluations) return 0.0f;
    }
    // Takes back the extra 0.9 of the last long step, which leaves a normal Newton step from the
    // point before it.
    m += (LongStep - 1.0) * last;
    while (IsPositive(m) && IsPositive(side * H(m))) {
        const double step = G(m) / H(m);
        m -= step;
        if (side * step < m && IsPositive(m)) return static_cast<float>(1.0 / m);
        // i continues from the first loop, so both loops share one limit on the number of steps.
        if (i > 10) return 0.0f;
        ++i;
    }
    return 0.0f;
}

float TrajectoryPlanner::GetTimeToTargetRWithMinimalInitialSpeed(double k, double vInfinity, double rX, double rY) {
    // Calculate with g = 1 / (flight time). The launch speed is lowest where its derivative with respect to g is zero,
    // so find this g with Newton's method.
    const double R2 = rX * rX + rY * rY;
    const double kv = k * vInfinity;
    const double b = kv * k * rY;
    const double W = kv * kv;
    // F is the derivative of the squared launch speed with respect to g, multiplied by -g³ / 2. It
    // is negative when g is above the root.
    const auto F = [&](double g) { return W + b * g - k * R2 * g * g * g - R2 * g * g * g * g; };
    const auto slope = [&](double g) { return b - 3.0 * k * R2 * g * g - 4.0 * R2 * g * g * g; };

    // This is the exact solution without drag. With kv = 5 and a distance of 20, g is sqrt(5 / 20)
    // = 0.5, a flight of 2 s.
    double g = std::sqrt(static_cast<float>(kv / std::sqrt(static_cast<float>(R2))));
    // For a target below the launch point, the flight starts no shorter than a fall at terminal
    // speed.
    if (rY < 0.0) g = std::min(g, -vInfinity / rY);

    constexpr int MaxSteps = 10;
    double step = 0.0;
    for (int i = 0; i < MaxSteps && F(g) < 0.0 && slope(g) < 0.0; ++i) {
        step = F(g) / slope(g);
        g -= LongStep * step;
    }
    g += (LongStep - 1.0) * step;
    // Stops when a step is at most a millionth of g. After MaxSteps, the latest g is still used,
    // whereas the solver above returns 0.
    for (int i = 0; i < MaxSteps && step * Precision > g; ++i) {
        step = F(g) / slope(g);
        g -= step;
    }
    return g > 0.0 ? static_cast<float>(1.0 / g) : 0.0f;
}

Platform::Vector2 TrajectoryPlanner::PrincipalTarget(Vector3 initialPosition, Vector3 targetPosition) const {
    const TrajectoryMath::PlaneBasis plane =
        TrajectoryMath::SetBitangentOrthonormalAxis(constants.TerminalVelocity, initialPosition, targetPosition);
    return TrajectoryMath::WorldToPrincipalPosition(targetPosition, initialPosition, plane);
}

float TrajectoryPlanner::CalculateTimeToLandToReachTarget(const InitialStateWithTarget& initialState,
                                                          bool highArc) const {
    const Platform::Vector2 target = PrincipalTarget(initialState.initialPosition, initialState.targetPosition);
    return GetTimeToTargetRGivenInitialSpeedSPrincipalSpace(constants.K(), constants.TerminalVelocity.Magnitude(),
                                                            target.x, target.y, initialState.speedMagnitude, highArc);
}

std::optional<Vector3> TrajectoryPlanner::CalculateInitialVelocityToReachTarget(
    const InitialStateWithTarget& initialState, bool highArc) const {
    const float time = CalculateTimeToLandToReachTarget(initialState, highArc);
    // Without this test, a time of 0 would become a divisor in GetWorldSpaceInitialVelocity.
    if (!IsPositive(time)) return std::nullopt;
    return TrajectoryMath::GetWorldSpaceInitialVelocity(constants, initialState.initialPosition,
                                                        initialState.targetPosition, time);
}

float TrajectoryPlanner::CalculateMinTimeToLandToReachTarget(const WorldConstants& flightConstants,
                                                             const InitialStateWithTarget& initialState,
                                                             float netHeight) const {
    // If the target is out of reach at this speed, the seed is 0 and the search starts at 0.01 s.
    // The time it finds can then need a faster launch than speedMagnitude.
    const float seed = CalculateTimeToLandToReachTarget(initialState, false);
    return TrajectoryMath::MakeSafeShot(initialState.initialPosition, initialState.targetPosition, netHeight,
                                        flightConstants, seed, 0.01f, 500);
}

float TrajectoryPlanner::CalculateMinimalEffortTimeToLandToReachTarget(Vector3 initialPosition,
                                                                       Vector3 targetPosition) const {
    // The net plays no part here, so the shot with this time may hit it.
    const Platform::Vector2 target = PrincipalTarget(initialPosition, targetPosition);
    return GetTimeToTargetRWithMinimalInitialSpeed(constants.K(), constants.TerminalVelocity.Magnitude(), target.x,
                                                   target.y);
}

Vector3 TrajectoryPlanner::CalculateTargetPosition(const InitialStateWithDirection& inputState) const {
    return TrajectoryMath::GivenInitialVelocitySetupShotData(constants, inputState.initialPosition,
                                                             inputState.initialVelocity)
        .targetPosition_w;
}

namespace TrajectoryMath {

float MakeSafeShot(Vector3 initialPos, Vector3 targetPos, float netHeight, const WorldConstants& constants, float tSeed,
                   float tStep, int maxIterations) {
    for (int i = 0;; ++i) {
        tSeed += tStep;
        // The step is added before this test, so the seed itself is never tried. With a seed of
        // 0.8, a step of 0.01 and 500 iterations, the last tested time is 5.80, and 5.81 is
        // returned untested.
        if (i >= maxIterations) return tSeed;
        const Vector3 velocity = GetWorldSpaceInitialVelocity(constants, initialPos, targetPos, tSeed);
        // The crossing time must be calculated again for each candidate, because a longer flight
        // to the same target has a different launch velocity.
        const float tnet = NetCrossTime(initialPos, velocity, constants);
        if (ShotClearsNetWorldSpace(constants, initialPos, tnet, netHeight, velocity.y)) return tSeed;
    }
}

Vector3 GetShotLaunchVelocity(float speed, Vector3 initialPosition, Vector3 targetPosition,
                              const WorldConstants& constants) {
    return TrajectoryPlanner(constants)
        .CalculateInitialVelocityToReachTarget({initialPosition, targetPosition, speed}, false)
        .value_or(Vector3::Zero);
}

}  // namespace TrajectoryMath

}  // namespace Gameplay
