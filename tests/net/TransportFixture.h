#pragma once

#include <gtest/gtest.h>

#include <functional>

#include "net/transport/NetworkClient.h"
#include "net/transport/NetworkServer.h"
#include "tests/core/logging/LogListener.h"

namespace Net {

// Runs a match server and its clients in one process, connected over the loopback interface. The test controls the
// clock.
class TransportFixture : public testing::Test {
protected:
    TransportFixture() {
        Settings().address = "127.0.0.1";
        Settings().port = 0;
        Settings().joinTimeout = 1e9;  // keeps clients that never join a match connected
    }

    TransportSettings& Settings() { return KcpTransport::Instance(engine)->settings; }

    void Frame(double seconds = 0.02) {
        clock->Advance(seconds);
        engine.RunFrame();
    }
    void Pass(double seconds) {
        for (; seconds > 0.0; seconds -= 0.02) Frame();
    }
    // Runs frames until the condition is true. Returns false if that takes longer than this many seconds.
    bool PassUntil(const std::function<bool()>& condition, double seconds = 10.0) {
        for (; !condition() && seconds > 0.0; seconds -= 0.02) Frame();
        return condition();
    }
    bool Connect(NetworkClient& client) {
        client.Connect("127.0.0.1", server.Port());
        return PassUntil([&] { return client.IsConnected(); });
    }

    std::vector<std::string> logged;
    const LogListener listener{LogLevel::Warning, logged};
    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    NetworkServer server{engine};
};

}  // namespace Net
