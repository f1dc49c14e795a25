#pragma once

#include <vector>

#include "platform/math/Quaternion.h"

// Functions for angles in degrees, rotations, and circles on the ground.
namespace Utils {

// Returns the direction from start to end on the ground, in degrees in (-180, 180]. 0 points towards +x, and 90 towards
// +z.
float GetAngle180(Platform::Vector3 start, Platform::Vector3 end);
// Like GetAngle180, but directions towards -x are mirrored, so that the result is in [-90, 90] degrees.
float GetAngle90(Platform::Vector3 start, Platform::Vector3 end);
// Returns the direction from start to end in the plane of the screen, in degrees. 0 points right, and 90 up.
float GetAngle1802D(Platform::Vector3 start, Platform::Vector3 end);

inline Platform::Vector3 GetAppliedDirection(float angle, Platform::Vector3 from, Platform::Vector3 axis) {
    return Platform::Quaternion::AngleAxis(angle, axis) * from;
}
// Returns a rotation that looks in the same direction as the camera.
inline Platform::Quaternion GetRotationStaringCamera(Platform::Quaternion camera) {
    return Platform::Quaternion::LookRotation(camera * Platform::Vector3::Forward, camera * Platform::Vector3::Up);
}

// The next two functions return true if the points are farther apart than the square root of squaredThreshold.
// IsFarFrom2D ignores z.
inline bool IsFarFrom(Platform::Vector3 a, Platform::Vector3 b, float squaredThreshold) {
    return (a - b).SqrMagnitude() > squaredThreshold;
}
inline bool IsFarFrom2D(Platform::Vector3 a, Platform::Vector3 b, float squaredThreshold) {
    return IsFarFrom({a.x, a.y, 0}, {b.x, b.y, 0}, squaredThreshold);
}

// Returns a rotation in the plane of the screen that points an object's top in this direction.
Platform::Quaternion LookAt2D(Platform::Vector3 direction);
// The next two functions return the rotation of an object that looks in a direction and is then tilted around the
// world's x axis. The tilt is offsetX degrees for LookAt3DtoYAxis, and offsetX - 90 degrees for LookAt3DtoZAxis. If the
// direction is zero, they return the identity rotation.
Platform::Quaternion LookAt3DtoZAxis(Platform::Vector3 direction, float offsetX);
Platform::Quaternion LookAt3DtoYAxis(Platform::Vector3 forward, float offsetX);

// Returns how far an object leans to its side, in degrees. The angle is positive if the right side is up.
float GetRoll(Platform::Quaternion rotation);

// Returns the points where two circles on the ground intersect: two, one if the circles only touch, or none if they are
// apart or one is inside the other.
std::vector<Platform::Vector3> GetIntersectionPointsCircles(Platform::Vector3 first, float firstRadius,
                                                            Platform::Vector3 second, float secondRadius);

}  // namespace Utils
