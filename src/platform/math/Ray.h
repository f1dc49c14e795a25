#pragma once

#include "platform/math/Vector3.h"

namespace Platform {

struct Ray {
    Vector3 origin;
    Vector3 direction;  // of length 1
};

}  // namespace Platform
