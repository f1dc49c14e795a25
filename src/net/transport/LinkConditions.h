#pragma once

#include <cstdint>

namespace Net {

// Simulates a bad network for tests. Affects the datagrams that this end sends and those that it receives. The same
// seed repeats the same losses and delays.
struct LinkConditions {
    double delay = 0.0;   // in seconds, one way
    double jitter = 0.0;  // maximum extra delay, in seconds
    double loss = 0.0;    // this and the next two are fractions of all datagrams
    double duplication = 0.0;
    double reordering = 0.0;  // arrive later than datagrams that were sent after them
    int32_t seed = 1;
    // An outage starts at this engine time, and lets no datagram through for this many seconds.
    double outageBegin = 0.0, outageSeconds = 0.0;

    bool Any() const {
        return delay > 0.0 || jitter > 0.0 || loss > 0.0 || duplication > 0.0 || reordering > 0.0 ||
               outageSeconds > 0.0;
    }
    bool IsOut(double now) const { return now >= outageBegin && now < outageBegin + outageSeconds; }
};

}  // namespace Net
