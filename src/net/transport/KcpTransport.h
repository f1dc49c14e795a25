#pragma once

#include <cstdint>
#include <string>

#include "core/tasks/Singleton.h"
#include "net/transport/LinkConditions.h"

namespace Net {

// Settings for match connections. They are read whenever a client connects or a server starts listening.
struct TransportSettings {
    // The address on which a server listens. Port 0 selects any free port.
    std::string address = "0.0.0.0";
    uint16_t port = 3000;

    double connectTimeout = 5.0;   // in seconds, until an attempt to connect fails
    double silenceTimeout = 10.0;  // in seconds, until a silent connection counts as lost
    // A client that joins no match is disconnected after this many seconds. Each address may have only a few such
    // clients.
    double joinTimeout = 10.0;
    int visitorsOfAnAddress = 8;
    // A server disconnects clients that send more than this. A client in a match sends about 20 messages per second.
    int messagesPerSecond = 1000;

    LinkConditions conditions;
};

// Holds the transport settings of an engine.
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

// Creates the match transport when its scene starts.
class NetworkInit : public Platform::Behaviour {
public:
    void OnStart() override { Net::KcpTransport::Create(GetEngine()); }
};

}  // namespace Utils
