#include "core/time/Uptime.h"

#include <ctime>

namespace Marrowvale {

TimeSpan DeviceUptime() {
    timespec uptime{};
    clock_gettime(CLOCK_BOOTTIME, &uptime);
    return std::chrono::seconds(uptime.tv_sec) + std::chrono::floor<TimeSpan>(std::chrono::nanoseconds(uptime.tv_nsec));
}

}  // namespace Marrowvale
