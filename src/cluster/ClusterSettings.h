#pragma once

#include <chrono>
#include <cstdint>
#include <string>

#include "core/logging/LogEvent.h"

namespace Cluster {

// How the members of a cluster find each other through etcd.
struct DiscoverySettings {
    std::string endpoints = "http://127.0.0.1:2379";  // one or more, separated by commas
    std::string prefix = "tennis/";                   // of all keys in etcd
    std::chrono::seconds heartbeatTtl{30};            // a member that is silent for longer counts as gone
    std::chrono::seconds syncInterval{60};            // between full reads of the member list
    int retries = 2;                                  // of a failed request
    std::chrono::milliseconds retryDelay{300};
    bool logHeartbeat = false;
    bool logServerSync = false;
    bool logServerDetails = false;
};

// How members call each other through a NATS server.
struct NatsSettings {
    std::string endpoint = "nats://127.0.0.1:4222";  // one or more, separated by commas
    std::chrono::milliseconds connectionTimeout{1000};
    std::chrono::milliseconds requestTimeout{5000};
    std::chrono::milliseconds shutdownDeadline{10000};
    // If the NATS server's machine crashes, the connection doesn't end by itself. It's replaced after three pings
    // without a reply. With the library's defaults, that would take up to six minutes.
    std::chrono::milliseconds pingInterval{5000};
    int connectionRetries = 3;
    int pendingMessages = 100;
    int reconnectBufferBytes = 4 * 1024 * 1024;
};

// How members call each other directly, by gRPC.
struct GrpcSettings {
    std::string host = "127.0.0.1";
    int32_t port = 3434;  // 0: any free port
    std::chrono::milliseconds shutdownDeadline{10000};
    std::chrono::milliseconds callTimeout{5000};
};

}  // namespace Cluster
