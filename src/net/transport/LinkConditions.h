#pragma once

#include <cstdint>

namespace Net {

// Simulates a bad network for tests. Affects all datagrams that this program sends or receives. With the same seed, the
// same datagrams are lost or delayed.
struct LinkConditions {
    double delay = 0.0;   // in seconds, in each direction
    double jitter = 0.0;  // maximum additional delay in seconds
    double loss = 0.0;    // loss, duplication and reordering are fractions of all datagrams
    double duplication = 0.0;
    double reordering = 0.0;  // fraction of datagrams that later ones may overtake
    int32_t seed = 1;
    // All datagrams are lost for outageSeconds, starting at the engine time outageBegin.
    double outageBegin = 0.0, outageSeconds = 0.0;

    bool Any() const {
        return delay > 0.0 || jitter > 0.0 || loss > 0.0 || duplication > 0.0 || reordering > 0.0 ||
               outageSeconds > 0.0;
    }
    bool IsOut(double now) const { return now >= outageBegin && now < outageBegin + outageSeconds; }
};

}  // namespace Net
