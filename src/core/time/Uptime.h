#pragma once

#include "core/time/DateTime.h"

namespace Marrowvale {

// Returns the time since the device was turned on, including sleep. Nobody can change this clock.
TimeSpan DeviceUptime();

}  // namespace Marrowvale
