#pragma once

#include "platform/math/Vector3.h"

namespace Platform {

struct Ray {
    Vector3 origin;
    Vector3 direction;  // must have a length of 1
};

}  // namespace Platform
