/*
 * Converts vectors between the engine's type and Bullet's, keeping the order and sign of the
 * components.
 */
#pragma once

#include <LinearMath/btVector3.h>

#include "platform/math/Vector3.h"

namespace Platform {

inline btVector3 ToBullet(Vector3 v) { return {v.x, v.y, v.z}; }
inline Vector3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }

}  // namespace Platform
