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

// Makes a good connection feel like a slow one, for tests by hand: delays what the game sends and hears, but keeps the
// order. Seconds are those of the engine's scaled time.
class GameplayClientThrottle final : public IGameplayClient, public Platform::Tracked {
public:
    // The latency is that of a round trip, to which up to the variance is added.
    GameplayClientThrottle(Platform::Engine& engine, std::unique_ptr<IGameplayClient> client, float latency,
                           float variance);

    int32_t JoinMatchConnectionRetries() const override { return 0; }
    bool NeedRestart() const override { return false; }

    void Connect(const std::string& accessToken, std::function<void()> beforeJoinMatch, OnPrepared success,
                 OnFailure failure) override;
    void ConnectAsSpectator(std::function<void()> beforeJoinMatch, OnPrepared success, OnFailure failure) override;
    void Reconnect() override;
    // These two never wait.
    void Disconnect(bool immediately) override;
    void ForceDisconnect(bool immediately) override;
    void Dispose() override;

    void StartLatencyMonitor(int32_t period, std::function<void(const Samples&)> onComplete) override;
    void StopLatencyMonitor() override;

    // Health checks go out at once; only their answers wait.
    void Send(const Net::AnyMessage& message) override;
    void Handle(const Net::MessageType& type, MessageCallback callback) override;
    void ResetStateHandlers() override;

private:
    // Sends leave at least a little apart; arrivals may come together.
    void Depart(std::function<void()> call) { Delay(lastDeparture, 0.02, std::move(call)); }
    void Arrive(std::function<void()> delivery) { Delay(lastArrival, 0.0, std::move(delivery)); }
    void Delay(double& last, double spacing, std::function<void()> call);
    void FollowConnection();

    Platform::Engine& engine;
    const std::unique_ptr<IGameplayClient> client;
    Net::MessageHandlers<> handlers;  // of what arrives late
    const float latency;
    const float variance;
    double lastDeparture;
    double lastArrival;
    bool isDisposed = false;
    Platform::Subscription errors, disconnects, reconnects, failedReconnects, connectErrors;
};

// The client as it is, unless a tester has asked for a slow connection.
std::unique_ptr<IGameplayClient> ThrottleAsAsked(Platform::Engine& engine,
                                                 const IRuntimeConfigurationUtil& configuration,
                                                 std::unique_ptr<IGameplayClient> client);

}  // namespace Gameplay
