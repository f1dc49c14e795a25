/*
 * Works out ball flights directly from formulas, either with world vectors or in the plane of the
 * flight, where x points forward and y up. SetBitangentOrthonormalAxis builds that plane, and the
 * conversion functions use it to move between the two spaces. The net test takes two steps:
 * NetCrossTime gives the time at the net, and ShotClearsNetWorldSpace needs that time to find the
 * height there. Nothing here keeps state between calls.
 */
#include "flight/TrajectoryMath.h"

#include <cstdio>

namespace Gameplay::TrajectoryMath {

std::string WorldConstants::ToString() const {
    char text[200];
    // snprintf cuts the text at 199 characters, so very large values shorten it instead of writing
    // past the buffer.
    std::snprintf(text, sizeof text,
                  "[WorldConstants] Power %.3f, Gravity %g, TerminalVelocity (%.2f, %.2f, %.2f), K %g", Power, Gravity,
                  TerminalVelocity.x, TerminalVelocity.y, TerminalVelocity.z, K());
    return text;
}

Vector3 GetVelocityBeforeLanding(Vector3 initialPosition, Vector3 initialVelocity, const WorldConstants& constants) {
    const float time = GetTimeToReachTheGround(constants, initialPosition.y, initialVelocity.y);
    return WorldSpaceVelocityAtTime(constants, initialVelocity, time);
}

ShotData GivenInitialVelocitySetupShotData(const Air& air, Vector3 initialPosition_w, Vector3 initialVelocity_w) {
    const float time = GetTimeToReachTheGround(air, initialPosition_w.y, initialVelocity_w.y);
    // WorldSpacePositionAtTime sets heights below 0.001 to 0, so small rounding errors in the
    // landing time don't leave the target off the ground.
    return {time, initialVelocity_w, WorldSpacePositionAtTime(air, initialPosition_w, initialVelocity_w, time)};
}

ShotData GivenSpeedAndAngleSetupShotData(const WorldConstants& constants, Vector3 initialPosition_w, float radians_p,
                                         float speed, const PlaneBasis& plane) {
    return GivenInitialVelocitySetupShotData(constants, initialPosition_w,
                                             GivenSpeedAndAngleGetWorldVelocity(radians_p, speed, plane));
}

Vector3 GivenSpeedAndAngleGetWorldVelocity(float radians_p, float speed, const PlaneBasis& plane) {
    return plane.xAxis * (std::cos(radians_p) * speed) + plane.yAxis * (std::sin(radians_p) * speed);
}

// Takes the upward part out of the velocity and normalizes the rest. For terminal velocity (0,
// -30, 0) and velocity (3, 5, 4), yAxis is (0, 1, 0) and xAxis is (3, 0, 4) / 5 = (0.6, 0, 0.8).
// The velocity must not be parallel to yAxis, because then no forward part remains to normalize.
PlaneBasis SetBitangentOrthonormalAxis(Vector3 terminalVelocity, Vector3 initialVelocity_w) {
    const Vector3 yAxis = -terminalVelocity / terminalVelocity.Magnitude();
    const Vector3 forward = initialVelocity_w - yAxis * Dot(initialVelocity_w, yAxis);
    return {forward / forward.Magnitude(), yAxis};
}

// The displacement can replace the velocity because only the plane matters, and gravity and drag
// keep the ball in it.
PlaneBasis SetBitangentOrthonormalAxis(Vector3 terminalVelocity, Vector3 initialPos_w, Vector3 targetPos_w) {
    return SetBitangentOrthonormalAxis(terminalVelocity, targetPos_w - initialPos_w);
}

Vector2 WorldToPrincipalPosition(Vector3 position_w, Vector3 initialPos_w, const PlaneBasis& plane) {
    return WorldToPrincipalVelocity(position_w - initialPos_w, plane);
}

Vector3 PrincipalToWorldPosition(Vector3 initialPosition_w, float x_p, float y_p, const PlaneBasis& plane) {
    return initialPosition_w + plane.xAxis * x_p + plane.yAxis * y_p;
}

// Drops the part of the vector that is perpendicular to the plane, so converting back restores
// only vectors that lie in the plane.
Vector2 WorldToPrincipalVelocity(Vector3 velocity_w, const PlaneBasis& plane) {
    return {Dot(velocity_w, plane.xAxis), Dot(velocity_w, plane.yAxis)};
}

Vector3 PrincipalToWorldVelocity(float vx_p, float vy_p, const PlaneBasis& plane) {
    return plane.xAxis * vx_p + plane.yAxis * vy_p;
}

float XPositionPrincipalSpaceAtTime(float k, float v0x_p, float t) { return v0x_p * t / (k * t + 1.0f); }

float YPositionPrincipalSpaceAtTime(float k, float v0y_p, float t, float terminalVelocityMagnitude) {
    return (v0y_p - k * t * terminalVelocityMagnitude) * t / (k * t + 1.0f);
}

float XVelocityPrincipalSpaceAtTime(float k, float v0x_p, float t) {
    const float slowing = k * t + 1.0f;
    return v0x_p / (slowing * slowing);
}

// Takes the terminal speed before the time, but YPositionPrincipalSpaceAtTime takes the time
// first. All are floats, so the compiler accepts swapped arguments.
float YVelocityPrincipalSpaceAtTime(float k, float v0y_p, float terminalVelocityMagnitude, float t) {
    const float slowing = k * t + 1.0f;
    return (v0y_p - k * t * (k * t + 2.0f) * terminalVelocityMagnitude) / (slowing * slowing);
}

Vector2 VelocityPrincipalSpaceAtTime(float k, float v0x_p, float v0y_p, float terminalVelocityMagnitude, float t) {
    return {XVelocityPrincipalSpaceAtTime(k, v0x_p, t),
            YVelocityPrincipalSpaceAtTime(k, v0y_p, terminalVelocityMagnitude, t)};
}

// Solves XPositionPrincipalSpaceAtTime for t. With k = 0.1 and v0x_p = 20, x_p = 100 gives 100 /
// (20 - 10) = 10 s. Drag keeps the ball short of v0x_p / k = 200, where the divisor becomes zero.
float TimeToReachXInPrincipalSpace(const Air& air, float v0x_p, float x_p) { return x_p / (v0x_p - air.k * x_p); }

// Inserts the time from TimeToReachXInPrincipalSpace into the height formula, which leaves v0x_p
// as a divisor, so it must not be zero.
float YPositionAtXPositionPrincipalSpace(const WorldConstants& constants, float x_p, float v0x_p, float v0y_p) {
    const float k = constants.K();
    const float terminal = constants.TerminalVelocity.Magnitude();
    return (k * terminal * x_p / (k * x_p - v0x_p) + v0y_p) * x_p / v0x_p;
}

float GetXAxisIntersectionX(Vector3 strokeDirection, Vector3 ballPosition) {
    const float z2 = ballPosition.z + strokeDirection.z;
    if (z2 - ballPosition.z == 0.0f) return 0.0f;
    // From x = 1, z = -10 with direction x = 2, z = 5, this gives (1 * -5 + 10 * 3) / 5 = 5.
    return (ballPosition.x * z2 - ballPosition.z * (ballPosition.x + strokeDirection.x)) / (z2 - ballPosition.z);
}

float NetCrossTime(Vector3 initialPosition, Vector3 initialVelocity_w, const Air& air) {
    const float xNet = GetXAxisIntersectionX(initialVelocity_w, initialPosition);
    const float dz = 0.0f - initialPosition.z;
    const float dx = xNet - initialPosition.x;
    // The distance has no sign, so the velocity must point towards the net.
    const float distance = std::sqrt(dz * dz + dx * dx);
    const PlaneBasis plane = SetBitangentOrthonormalAxis(air.terminalVelocity, initialVelocity_w);
    return TimeToReachXInPrincipalSpace(air, Dot(initialVelocity_w, plane.xAxis), distance);
}

bool ShotClearsNetWorldSpace(const Air& air, Vector3 initialPosition_w, float tnet, float netHeight,
                             float initialVelY) {
    // Tests the ball's centre without its radius, and a height equal to the net's doesn't count as
    // clear.
    return netHeight < initialPosition_w.y +
                           (tnet * initialVelY + air.terminalVelocity.y * air.k * tnet * tnet) / (air.k * tnet + 1.0f);
}

}  // namespace Gameplay::TrajectoryMath
