#pragma once

#include "core/time/Uptime.h"

namespace Utils {

// The time as the metagame's caches and screens are given it: Unix seconds.
class IClockUtil {
public:
    virtual ~IClockUtil() = default;
    virtual int64_t Now() const = 0;

    int64_t NowInMilliseconds() const { return Now() * 1000; }
    Marrowvale::DateTime ToDateTime() const { return Marrowvale::FromEpoch(Now()); }
};

// The clock of the device.
class SystemClockUtil : public IClockUtil {
public:
    int64_t Now() const override { return Marrowvale::ToEpoch(Marrowvale::DeviceUtcNow()); }
};

// Goes on from a time that the back-end sent, in Unix milliseconds, whatever the device's clock is set to meanwhile.
class SafeClockUtil : public IClockUtil {
public:
    explicit SafeClockUtil(int64_t safeReference)
        : beginning(Marrowvale::FromMillis(safeReference) - Marrowvale::DeviceUptime()) {}
    int64_t Now() const override { return Marrowvale::ToEpoch(beginning + Marrowvale::DeviceUptime()); }
    static int64_t MillisecondsSinceEpoch() { return Marrowvale::ToMillis(Marrowvale::DeviceUtcNow()); }

private:
    Marrowvale::DateTime beginning;  // of the device's uptime
};

}  // namespace Utils
