#pragma once

#include <cstdint>

namespace Net {

// How bad a network the transport makes of a good one, for tests: on this end's datagrams in both directions. The same
// seed brings the same misfortunes.
struct LinkConditions {
    double delay = 0.0;   // seconds one way
    double jitter = 0.0;  // up to so many more
    double loss = 0.0;    // this and the next two: the share of the datagrams that it happens to
    double duplication = 0.0;
    double reordering = 0.0;  // they come later than those that follow them
    int32_t seed = 1;
    // Nothing gets through for so many seconds from this moment of the engine's time on.
    double outageBegin = 0.0, outageSeconds = 0.0;

    bool Any() const {
        return delay > 0.0 || jitter > 0.0 || loss > 0.0 || duplication > 0.0 || reordering > 0.0 ||
               outageSeconds > 0.0;
    }
    bool IsOut(double now) const { return now >= outageBegin && now < outageBegin + outageSeconds; }
};

}  // namespace Net
