#pragma once

#include "core/time/Uptime.h"

namespace Utils {

// A clock for everything outside of matches, such as caches and menus. Its time is in Unix seconds.
class IClockUtil {
public:
    virtual ~IClockUtil() = default;
    virtual int64_t Now() const = 0;

    int64_t NowInMilliseconds() const { return Now() * 1000; }
    Marrowvale::DateTime ToDateTime() const { return Marrowvale::FromEpoch(Now()); }
};

// Uses the clock of the device.
class SystemClockUtil : public IClockUtil {
public:
    int64_t Now() const override { return Marrowvale::ToEpoch(Marrowvale::DeviceUtcNow()); }
};

// A clock that starts from a time sent by the back-end, in Unix milliseconds. Later changes of the device's clock have
// no effect.
class SafeClockUtil : public IClockUtil {
public:
    explicit SafeClockUtil(int64_t safeReference)
        : beginning(Marrowvale::FromMillis(safeReference) - Marrowvale::DeviceUptime()) {}
    int64_t Now() const override { return Marrowvale::ToEpoch(beginning + Marrowvale::DeviceUptime()); }
    static int64_t MillisecondsSinceEpoch() { return Marrowvale::ToMillis(Marrowvale::DeviceUtcNow()); }

private:
    Marrowvale::DateTime beginning;  // the real time at which the device was turned on
};

}  // namespace Utils
