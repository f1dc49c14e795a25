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

// Simulates a slow connection for manual tests. Delays all messages that the game sends or receives, but keeps their
// order. All times are in seconds, and follow the engine's time scale.
class GameplayClientThrottle final : public IGameplayClient, public Platform::Tracked {
public:
    // `latency` is the round-trip time. A random time of up to `variance` is added to it.
    GameplayClientThrottle(Platform::Engine& engine, std::unique_ptr<IGameplayClient> client, float latency,
                           float variance);

    int32_t JoinMatchConnectionRetries() const override { return 0; }
    bool NeedRestart() const override { return false; }

    void Connect(const std::string& accessToken, std::function<void()> beforeJoinMatch, OnPrepared success,
                 OnFailure failure) override;
    void ConnectAsSpectator(std::function<void()> beforeJoinMatch, OnPrepared success, OnFailure failure) override;
    void Reconnect() override;
    // The next three functions act at once, without the simulated delay.
    void Disconnect(bool immediately) override;
    void ForceDisconnect(bool immediately) override;
    void Dispose() override;

    void StartLatencyMonitor(int32_t period, std::function<void(const Samples&)> onComplete) override;
    void StopLatencyMonitor() override;

    // Sends a message with a delay. Health checks are sent immediately, and only the responses to them are delayed.
    void Send(const Net::AnyMessage& message) override;
    void Handle(const Net::MessageType& type, MessageCallback callback) override;
    void ResetStateHandlers() override;

private:
    // Depart delays sent messages, which are at least 20 ms apart. Arrive delays received messages, several of which
    // can arrive at the same time.
    void Depart(std::function<void()> call) { Delay(lastDeparture, 0.02, std::move(call)); }
    void Arrive(std::function<void()> delivery) { Delay(lastArrival, 0.0, std::move(delivery)); }
    void Delay(double& last, double spacing, std::function<void()> call);
    void FollowConnection();

    Platform::Engine& engine;
    const std::unique_ptr<IGameplayClient> client;
    Net::MessageHandlers<> handlers;  // the game's handlers, called after the delay
    const float latency;
    const float variance;
    double lastDeparture;
    double lastArrival;
    bool isDisposed = false;
    Platform::Subscription errors, disconnects, reconnects, failedReconnects, connectErrors;
};

// Returns a client that simulates a slow connection if a tester has turned that on. Otherwise, returns `client` itself.
std::unique_ptr<IGameplayClient> ThrottleIfEnabled(Platform::Engine& engine,
                                                   const IRuntimeConfigurationUtil& configuration,
                                                   std::unique_ptr<IGameplayClient> client);

}  // namespace Gameplay
