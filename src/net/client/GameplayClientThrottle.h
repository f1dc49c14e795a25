#pragma once

#include <memory>

#include "net/client/IGameplayClient.h"
#include "platform/scene/Ref.h"

namespace Platform {
class Engine;
}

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

    void Equipped(const Server::EquippingMessage& message) override;
    void SendReadyForMatch() override;
    void SendInputs(const InputMessage& message) override;
    void SendGameplayFeaturesCheatMessage(const Server::GameplayFeaturesCheatMessage& message) override;
    void SendHealthCheck() override;  // at once; only the answer waits

    void OnHealthCheck(std::function<void()> response) override;
    void OnEquipped(std::function<void(const Server::EquippedMessage&)> callback) override;
    void OnMatchStarted(std::function<void(const Server::StartMatchMessage&)> callback) override;
    void OnMatchEnded(std::function<void(const Server::MatchEndedMessage&)> callback) override;
    void OnReplayMatchEnded(std::function<void(const Server::ReplayMatchEndedMessage&)> callback) override;
    void OnMatchCancelled(std::function<void(const Server::CancelMatchMessage&)> callback) override;
    void OnEndMatch(std::function<void(const Server::BullseyeEndMatchMessage&)> callback) override;
    void OnJoinedMatch(std::function<void(const Server::JoinMatchMessage&)> callback) override;
    void OnLeftMatch(std::function<void(const Server::LeftMatchMessage&)> callback) override;
    void OnBallStateChange(std::function<void(Platform::NetworkReader&)> callback) override;
    void OnPlayerStateChange(std::function<void(Platform::NetworkReader&)> callback) override;
    void OnGameStateChange(std::function<void(const ECSGameStateRemoteStateComponent&)> callback) override;
    void OnGameStateChange(std::function<void(const Server::BullseyeGameStateMessage&)> callback) override;
    void OnEmojiReceived(std::function<void(const ECSEmojiInputComponent&)> callback) override;
    void OnLatencyLevelReceived(std::function<void(const Server::LatencyLevelMessage&)> callback) override;
    void ResetStateHandlers() override;
    void ResetLeftMatchHandler() override;

private:
    // Sends leave at least a little apart; arrivals may come together.
    void Depart(std::function<void()> call) { Delay(lastDeparture, 0.02, std::move(call)); }
    void Arrive(std::function<void()> delivery) { Delay(lastArrival, 0.0, std::move(delivery)); }
    void Delay(double& last, double spacing, std::function<void()> call);
    void FollowConnection();

    template <class Message>
    std::function<void(const Message&)> Late(std::function<void(const Message&)> callback);
    std::function<void(Platform::NetworkReader&)> Late(std::function<void(Platform::NetworkReader&)> callback);

    Platform::Engine& engine;
    const std::unique_ptr<IGameplayClient> client;
    const float latency;
    const float variance;
    double lastDeparture;
    double lastArrival;
    bool isDisposed = false;
    Platform::Subscription errors, disconnects, reconnects, failedReconnects, connectErrors;
};

}  // namespace Gameplay
