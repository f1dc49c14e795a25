#pragma once

#include <memory>

#include "net/client/IGameplayClient.h"
#include "net/transport/MessageHandlers.h"
#include "platform/scene/Ref.h"

namespace Platform {
class Engine;
}

class IRuntimeConfigurationUtil;

namespace Gameplay {

// Simulates a slow connection for manual tests. Delays all messages to and from the game, but keeps their order. All
// times are in seconds of the engine's scaled time.
class GameplayClientThrottle final : public IGameplayClient, public Platform::Tracked {
public:
    // The latency is the time of a round trip. A random time of at most the variance is added to it.
    GameplayClientThrottle(Platform::Engine& engine, std::unique_ptr<IGameplayClient> client, float latency,
                           float variance);

    int32_t JoinMatchConnectionRetries() const override { return 0; }
    bool NeedRestart() const override { return false; }

    void Connect(const std::string& accessToken, std::function<void()> beforeJoinMatch, OnPrepared success,
                 OnFailure failure) override;
    void ConnectAsSpectator(std::function<void()> beforeJoinMatch, OnPrepared success, OnFailure failure) override;
    void Reconnect() override;
    // These functions always act immediately.
    void Disconnect(bool immediately) override;
    void ForceDisconnect(bool immediately) override;
    void Dispose() override;

    void StartLatencyMonitor(int32_t period, std::function<void(const Samples&)> onComplete) override;
    void StopLatencyMonitor() override;

    // Health checks are sent without a delay. Only their responses are delayed.
    void Send(const Net::AnyMessage& message) override;
    void Handle(const Net::MessageType& type, MessageCallback callback) override;
    void ResetStateHandlers() override;

private:
    // Outgoing messages are at least 20 ms apart. Incoming ones may arrive at the same time.
    void Depart(std::function<void()> call) { Delay(lastDeparture, 0.02, std::move(call)); }
    void Arrive(std::function<void()> delivery) { Delay(lastArrival, 0.0, std::move(delivery)); }
    void Delay(double& last, double spacing, std::function<void()> call);
    void FollowConnection();

    Platform::Engine& engine;
    const std::unique_ptr<IGameplayClient> client;
    Net::MessageHandlers<> handlers;  // for delayed incoming messages
    const float latency;
    const float variance;
    double lastDeparture;
    double lastArrival;
    bool isDisposed = false;
    Platform::Subscription errors, disconnects, reconnects, failedReconnects, connectErrors;
};

// Returns the client unchanged, unless a tester has enabled throttling.
std::unique_ptr<IGameplayClient> ThrottleAsAsked(Platform::Engine& engine,
                                                 const IRuntimeConfigurationUtil& configuration,
                                                 std::unique_ptr<IGameplayClient> client);

}  // namespace Gameplay
