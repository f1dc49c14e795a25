#pragma once

#include "core/time/DateTime.h"

namespace Marrowvale {

// Returns the time since the device was turned on, including sleep. Players can't manipulate it, unlike the device's
// clock.
TimeSpan DeviceUptime();

}  // namespace Marrowvale
