#pragma once

#include <cstdint>
#include <string>

#include "core/tasks/Singleton.h"
#include "net/transport/LinkConditions.h"

namespace Net {

// How match connections are made. Read whenever one begins.
struct TransportSettings {
    // Where a server listens. Port 0 takes any that is free.
    std::string address = "0.0.0.0";
    uint16_t port = 3000;

    double connectTimeout = 5.0;   // seconds until an attempt to connect is given up
    double silenceTimeout = 10.0;  // and until a silent peer counts as gone
    // Who joins no match is dropped after so many seconds, and few of one address may be there without playing.
    double joinTimeout = 10.0;
    int visitorsOfAnAddress = 8;
    // Who sends a server more than this loses the connection. A client in play sends some twenty.
    int messagesPerSecond = 1000;

    LinkConditions conditions;
};

// Keeps the settings of an engine.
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

// Installs the match transport when its scene starts.
class NetworkInit : public Platform::Behaviour {
public:
    void OnStart() override { Net::KcpTransport::Create(GetEngine()); }
};

}  // namespace Utils
