#pragma once

#include <string>

#include "platform/data/Fields.h"
#include "platform/math/Vector3.h"

// Formulas for the flight of a ball under gravity and air drag. They give the position at any time directly, without a
// step-by-step simulation, so all devices calculate the same flight. Positions are in metres: y is the height above the
// ground, z runs along the court, and the net is in the plane z = 0.
namespace Gameplay::TrajectoryMath {

using Platform::Vector2;
using Platform::Vector3;

struct WorldConstants {
    float Power = 0.0f;        // flight time runs this many times as fast as the match's time
    float Gravity = 0.0f;      // in m/s², negative because it points down
    Vector3 TerminalVelocity;  // the velocity that a falling ball approaches

    float K() const { return -0.5f * Gravity / TerminalVelocity.Magnitude(); }
    std::string ToString() const;

    FIELDS(Power, Gravity, TerminalVelocity)
    friend bool operator==(const WorldConstants&, const WorldConstants&) = default;
};

// The constants in the form that the formulas below need. If you make many calculations, create this object only once.
struct Air {
    Air(const WorldConstants& constants) : k(constants.K()), terminalVelocity(constants.TerminalVelocity) {}

    float k;
    Vector3 terminalVelocity;
};

// The plane in which a ball flies. Its x axis points forward. Its y axis points up, opposite to the terminal velocity.
struct PlaneBasis {
    Vector3 xAxis;
    Vector3 yAxis;
};

inline Vector3 WorldSpacePositionAtTime(const Air& air, Vector3 initialPosition_w, Vector3 initialVelocity_w,
                                        float time) {
    const float kt = air.k * time;
    Vector3 position = initialPosition_w + (initialVelocity_w + kt * air.terminalVelocity) * time / (1.0f + kt);
    if (position.y < 0.001f) position.y = 0.0f;
    return position;
}
inline Vector3 WorldSpaceVelocityAtTime(const Air& air, Vector3 initialVelocity_w, float time) {
    const float kt = air.k * time;
    return (initialVelocity_w + kt * (kt + 2.0f) * air.terminalVelocity) / (1.0f + kt) / (1.0f + kt);
}
// Returns the launch velocity with which the ball reaches the target after timeToLand seconds.
inline Vector3 GetWorldSpaceInitialVelocity(const Air& air, Vector3 initialPosition_w, Vector3 targetPosition_w,
                                            float timeToLand) {
    const Vector3 distance = targetPosition_w - initialPosition_w;
    return distance / timeToLand + air.k * (distance - air.terminalVelocity * timeToLand);
}
inline float GetTimeToReachTheGround(const Air& air, float p0y_w, float v0y_w) {
    const float terminal = air.terminalVelocity.y;
    const float c = air.k * p0y_w + v0y_w;
    return (-c - std::sqrt(c * c - 4.0f * air.k * terminal * p0y_w)) / (2.0f * air.k * terminal);
}
Vector3 GetVelocityBeforeLanding(Vector3 initialPosition, Vector3 initialVelocity, const WorldConstants& constants);

struct ShotData {
    float timeToLand;
    Vector3 initialVelocity_w;
    Vector3 targetPosition_w;
};
ShotData GivenInitialVelocitySetupShotData(const Air& air, Vector3 initialPosition_w, Vector3 initialVelocity_w);
ShotData GivenSpeedAndAngleSetupShotData(const WorldConstants& constants, Vector3 initialPosition_w, float radians_p,
                                         float speed, const PlaneBasis& plane);
Vector3 GivenSpeedAndAngleGetWorldVelocity(float radians_p, float speed, const PlaneBasis& plane);

PlaneBasis SetBitangentOrthonormalAxis(Vector3 terminalVelocity, Vector3 initialVelocity_w);
PlaneBasis SetBitangentOrthonormalAxis(Vector3 terminalVelocity, Vector3 initialPos_w, Vector3 targetPos_w);

Vector2 WorldToPrincipalPosition(Vector3 position_w, Vector3 initialPos_w, const PlaneBasis& plane);
Vector3 PrincipalToWorldPosition(Vector3 initialPosition_w, float x_p, float y_p, const PlaneBasis& plane);
Vector2 WorldToPrincipalVelocity(Vector3 velocity_w, const PlaneBasis& plane);
Vector3 PrincipalToWorldVelocity(float vx_p, float vy_p, const PlaneBasis& plane);

float XPositionPrincipalSpaceAtTime(float k, float v0x_p, float t);
float YPositionPrincipalSpaceAtTime(float k, float v0y_p, float t, float terminalVelocityMagnitude);
float XVelocityPrincipalSpaceAtTime(float k, float v0x_p, float t);
float YVelocityPrincipalSpaceAtTime(float k, float v0y_p, float terminalVelocityMagnitude, float t);
Vector2 VelocityPrincipalSpaceAtTime(float k, float v0x_p, float v0y_p, float terminalVelocityMagnitude, float t);
float TimeToReachXInPrincipalSpace(const Air& air, float v0x_p, float x_p);
float YPositionAtXPositionPrincipalSpace(const WorldConstants& constants, float x_p, float v0x_p, float v0y_p);

// Returns the x coordinate at which a stroke in this direction crosses the plane of the net. Returns 0 if the stroke
// runs parallel to the net.
float GetXAxisIntersectionX(Vector3 strokeDirection, Vector3 ballPosition);
// Returns the time at which the ball reaches the plane of the net. The result is negative or infinite if air drag stops
// the ball before it gets there.
float NetCrossTime(Vector3 initialPosition, Vector3 initialVelocity_w, const Air& air);
bool ShotClearsNetWorldSpace(const Air& air, Vector3 initialPosition_w, float tnet, float netHeight, float initialVelY);

// Returns the ball's velocity after a bounce. `restitution` contains a factor for each axis.
inline Vector3 GetBounceVelocity(Vector3 velocity, Vector3 restitution) {
    return {velocity.x * restitution.x, -velocity.y * restitution.y, velocity.z * restitution.z};
}

}  // namespace Gameplay::TrajectoryMath
