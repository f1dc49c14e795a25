#pragma once

#include <vector>

#include "platform/math/Quaternion.h"

// Angles in degrees, rotations and circles on the ground.
namespace Utils {

// The heading on the ground, from +x towards +z, in (-180, 180].
float GetAngle180(Platform::Vector3 start, Platform::Vector3 end);
// The same folded into [-90, 90]: headings towards -x are mirrored.
float GetAngle90(Platform::Vector3 start, Platform::Vector3 end);
// From the right to the top, in the plane of the screen.
float GetAngle1802D(Platform::Vector3 start, Platform::Vector3 end);

inline Platform::Vector3 GetAppliedDirection(float angle, Platform::Vector3 from, Platform::Vector3 axis) {
    return Platform::Quaternion::AngleAxis(angle, axis) * from;
}
// Lets something look where a camera looks.
inline Platform::Quaternion GetRotationStaringCamera(Platform::Quaternion camera) {
    return Platform::Quaternion::LookRotation(camera * Platform::Vector3::Forward, camera * Platform::Vector3::Up);
}

// Whether two points are further apart than the root of the threshold; the second leaves their z out.
inline bool IsFarFrom(Platform::Vector3 a, Platform::Vector3 b, float squaredThreshold) {
    return (a - b).SqrMagnitude() > squaredThreshold;
}
inline bool IsFarFrom2D(Platform::Vector3 a, Platform::Vector3 b, float squaredThreshold) {
    return IsFarFrom({a.x, a.y, 0}, {b.x, b.y, 0}, squaredThreshold);
}

// Turns an object's top towards a direction in the plane of the screen.
Platform::Quaternion LookAt2D(Platform::Vector3 direction);
// Turns its forward axis, or its top, towards a direction, tilted by an offset; does nothing without a direction.
Platform::Quaternion LookAt3DtoZAxis(Platform::Vector3 direction, float offsetX);
Platform::Quaternion LookAt3DtoYAxis(Platform::Vector3 forward, float offsetX);

// How far something leans to its side: positive when its right side is up.
float GetRoll(Platform::Quaternion rotation);

// Where two circles on the ground meet: two points, one where they touch, none where they are apart or one lies inside
// the other.
std::vector<Platform::Vector3> GetIntersectionPointsCircles(Platform::Vector3 first, float firstRadius,
                                                            Platform::Vector3 second, float secondRadius);

}  // namespace Utils
