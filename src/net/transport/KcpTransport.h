#pragma once

#include <cstdint>
#include <string>

#include "core/tasks/Singleton.h"
#include "net/transport/LinkConditions.h"

namespace Net {

// Settings for the connections between clients and match servers. They are read when a client connects, and when a
// server starts listening.
struct TransportSettings {
    // The address and port on which a match server listens. "::" stands for all IPv4 and IPv6 addresses of the machine.
    // If the port is 0, the operating system chooses one.
    std::string address = "::";
    uint16_t port = 3000;

    double connectTimeout = 5.0;   // seconds until an attempt to connect fails
    double silenceTimeout = 10.0;  // seconds without data until the connection counts as lost
    // A client must join a match within joinTimeout seconds, or it is disconnected. From each IPv4 address or IPv6 /64
    // network, at most visitorsOfAnAddress clients can be waiting to join, and the same number can be spectators.
    double joinTimeout = 10.0;
    int visitorsOfAnAddress = 8;
    // The maximum number of messages per second from one client. A match server disconnects clients that send more. In
    // a match, a client sends about 20.
    int messagesPerSecond = 1000;

    LinkConditions conditions;
};

// Stores the transport settings of an engine.
class KcpTransport : public Marrowvale::AutoCreateManager<KcpTransport> {
public:
    TransportSettings settings;

    static TransportSettings SettingsOf(Platform::Engine& engine) {
        const KcpTransport* transport = Instance(engine);
        return transport ? transport->settings : TransportSettings();
    }
};

}  // namespace Net

namespace Utils {

// Creates the transport settings when the scene starts.
class NetworkInit : public Platform::Behaviour {
public:
    void OnStart() override { Net::KcpTransport::Create(GetEngine()); }
};

}  // namespace Utils
