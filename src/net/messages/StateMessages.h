#pragma once

#include <cstdint>
#include <vector>

namespace Server {

struct StateChangeBallMessage {
    std::vector<uint8_t> Data;
};

struct StateChangePlayerMessage {
    std::vector<uint8_t> Data;
};

enum class LatencyLevel : int32_t { LowLatency, HighLatency };

struct LatencyLevelMessage {
    LatencyLevel Latency = LatencyLevel::LowLatency;
    int32_t LaggedPlayerId = 0;
};

}  // namespace Server
