#pragma once

#include "net/metagame/IMetagameClient.h"
#include "platform/scene/Ref.h"

namespace Platform {
class Engine;
}

namespace Metagame {

// Simulates a slow back-end for manual tests. Delays every request, but keeps their order.
class ClientThrottle final : public Gameplay::IMetagameClient, public Platform::Tracked {
public:
    // The simulated round-trip time is `latency` plus a random time of up to `variance`, both in seconds. Each request
    // is delayed by half of this time, and replies aren't delayed.
    ClientThrottle(Platform::Engine& engine, std::unique_ptr<IMetagameClient> client, float latency, float variance)
        : engine(engine), client(std::move(client)), latency(latency), variance(variance) {}

    HandlerPointer Handler() const override { return client->Handler(); }
    void SetHandler(HandlerPointer handler) override { client->SetHandler(std::move(handler)); }
    bool IsConnected() const override { return client->IsConnected(); }
    bool IsDisconnected() const override { return client->IsDisconnected(); }
    void Connect() override { client->Connect(); }
    void Reconnect() override { client->Reconnect(); }
    void Disconnect() override { client->Disconnect(); }
    void ForceDisconnect() override { client->ForceDisconnect(); }
    void ClearCallbacks() override { client->ClearCallbacks(); }
    void Destroy() override { client->Destroy(); }

    void Request(const std::string& route, const boost::json::object& parameters, Success success, Failure failure,
                 std::optional<int> timeoutSeconds = {}) override;
    void HealthCheck(Success success, Failure failure) override {
        client->HealthCheck(std::move(success), std::move(failure));
    }
    Platform::Subscription Subscribe(const std::string& route, Push callback) override {
        return client->Subscribe(route, std::move(callback));
    }

private:
    Platform::Engine& engine;
    const std::unique_ptr<IMetagameClient> client;
    const float latency;
    const float variance;
    double lastDeparture = 0.0;
};

}  // namespace Metagame
