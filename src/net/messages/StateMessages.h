#pragma once

#include <cstdint>
#include <vector>

#include "platform/data/Fields.h"

namespace Server {

// The shared state of a ball, as EntityNetworkSerializer writes it.
struct StateChangeBallMessage {
    std::vector<uint8_t> Data;

    FIELDS(Data)
};

// The same of a player, behind a flag that tells the client to forget what it predicted.
struct StateChangePlayerMessage {
    std::vector<uint8_t> Data;

    FIELDS(Data)
};

enum class LatencyLevel : int32_t { LowLatency, HighLatency };

// A player's connection has become slow, or is well again.
struct LatencyLevelMessage {
    LatencyLevel Latency = LatencyLevel::LowLatency;
    int32_t LaggedPlayerId = 0;

    FIELDS(Latency, LaggedPlayerId)
};

}  // namespace Server
