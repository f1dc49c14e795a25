#pragma once

#include "core/time/DateTime.h"

namespace Marrowvale {

// How long the device has been on, also asleep: a clock that nobody sets.
TimeSpan DeviceUptime();

}  // namespace Marrowvale
