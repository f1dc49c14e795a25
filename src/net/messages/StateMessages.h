#pragma once

#include <cstdint>
#include <vector>

#include "platform/data/Fields.h"

namespace Server {

// The synchronized state of a ball, in the format of EntityNetworkSerializer.
struct StateChangeBallMessage {
    std::vector<uint8_t> Data;

    FIELDS(Data)
};

// The synchronized state of a player. The data starts with a flag that tells the client whether to discard its
// predictions.
struct StateChangePlayerMessage {
    std::vector<uint8_t> Data;

    FIELDS(Data)
};

enum class LatencyLevel : int32_t { LowLatency, HighLatency };

// Sent when a player's connection becomes slow, and when it is fast again.
struct LatencyLevelMessage {
    LatencyLevel Latency = LatencyLevel::LowLatency;
    int32_t LaggedPlayerId = 0;

    FIELDS(Latency, LaggedPlayerId)
};

}  // namespace Server
