#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "net/client/IHealthcheckClient.h"
#include "net/client/IMatchStateClient.h"
#include "platform/loop/Event.h"

namespace Server {
struct BullseyeEndMatchMessage;
struct BullseyeGameStateMessage;
struct CancelMatchMessage;
struct EquippedMessage;
struct EquippingMessage;
struct GameplayErrorMessage;
struct GameplayFeaturesCheatMessage;
struct JoinMatchMessage;
struct LatencyLevelMessage;
struct LeftMatchMessage;
struct MatchEndedMessage;
struct PrepareMatchMessage;
struct ReplayMatchEndedMessage;
struct StartMatchMessage;
}  // namespace Server

namespace Gameplay {

struct ECSEmojiInputComponent;

// The client's side of one match. It joins the match, exchanges messages with the server, and joins again automatically
// if the connection is lost. Everything happens on the main thread, between the steps of the match world.
class IGameplayClient : public IHealthcheckClient, public IMatchStateClient {
public:
    using OnPrepared = std::function<void(const Server::PrepareMatchMessage&)>;
    using OnFailure = std::function<void(const Server::GameplayErrorMessage&)>;
    using Samples = std::vector<int16_t>;  // round-trip times in milliseconds

    Platform::Event<> OnDisconnectedHandler;  // the connection was lost; the client will reconnect
    Platform::Event<> OnErrorHandler;
    Platform::Event<> OnReconnectedHandler;
    Platform::Event<> OnUnableToReconnectHandler;  // the match no longer accepts the player
    Platform::Event<> OnConnectErrorHandler;       // reconnecting failed for another reason

    std::string accessToken;  // identifies the player to the match server

    // Returns the number of failed attempts to connect since the last successful one.
    virtual int32_t JoinMatchConnectionRetries() const = 0;
    // Whether the match must be restarted instead of reconnected, because the callbacks for its state have been
    // removed.
    virtual bool NeedRestart() const = 0;

    // Calls beforeJoinMatch once there is a connection, and then either success or failure.
    virtual void Connect(const std::string& accessToken, std::function<void()> beforeJoinMatch, OnPrepared success,
                         OnFailure failure) = 0;
    virtual void ConnectAsSpectator(std::function<void()> beforeJoinMatch, OnPrepared success, OnFailure failure) = 0;
    // Joins the match again after half a second.
    virtual void Reconnect() = 0;
    // Ends the connection for good, either now or in the next frame.
    virtual void Disconnect(bool immediately) = 0;
    // Ends the connection for good. All later calls do nothing. The client's own callbacks may call this, but they
    // mustn't destroy the client.
    virtual void Dispose() = 0;

    // Measures the round-trip time at this interval, in milliseconds. Whenever the measurement stops, onComplete gets
    // all samples.
    virtual void StartLatencyMonitor(int32_t period, std::function<void(const Samples&)> onComplete) = 0;
    virtual void StopLatencyMonitor() = 0;

    // Messages to the server.
    void Equipped(const Server::EquippingMessage& message) { Send(message); }
    void SendReadyForMatch();
    void SendGameplayFeaturesCheatMessage(const Server::GameplayFeaturesCheatMessage& message) { Send(message); }
    void SendHealthCheck() final;

    // Messages from the server. These callbacks are called only once:
    void OnEquipped(std::function<void(const Server::EquippedMessage&)> callback) { OnNext(std::move(callback)); }
    void OnMatchStarted(std::function<void(const Server::StartMatchMessage&)> callback) { OnNext(std::move(callback)); }
    void OnMatchEnded(std::function<void(const Server::MatchEndedMessage&)> callback) { OnNext(std::move(callback)); }
    void OnReplayMatchEnded(std::function<void(const Server::ReplayMatchEndedMessage&)> callback) {
        OnNext(std::move(callback));
    }
    // The client then disconnects automatically.
    void OnMatchCancelled(std::function<void(const Server::CancelMatchMessage&)> callback) {
        OnNext(std::move(callback));
    }
    // These callbacks are called for every message:
    void OnEndMatch(std::function<void(const Server::BullseyeEndMatchMessage&)> callback) { On(std::move(callback)); }
    void OnJoinedMatch(std::function<void(const Server::JoinMatchMessage&)> callback) { On(std::move(callback)); }
    void OnLeftMatch(std::function<void(const Server::LeftMatchMessage&)> callback) { On(std::move(callback)); }
    using IMatchStateClient::OnGameStateChange;
    void OnGameStateChange(std::function<void(const Server::BullseyeGameStateMessage&)> callback) {
        On(std::move(callback));
    }
    void OnEmojiReceived(std::function<void(const ECSEmojiInputComponent&)> callback) { On(std::move(callback)); }
    void OnLatencyLevelReceived(std::function<void(const Server::LatencyLevelMessage&)> callback) {
        On(std::move(callback));
    }
    void OnHealthCheck(std::function<void()> response) final;

    // Removes the handlers for the states of balls, players and the game.
    virtual void ResetStateHandlers();
    void ResetLeftMatchHandler() { RemoveHandler<Server::LeftMatchMessage>(); }

private:
    template <class T>
    void OnNext(std::function<void(const T&)> callback) {
        On<T>([this, callback = std::move(callback)](const T& message) {
            RemoveHandler<T>();
            callback(message);
        });
    }
};

}  // namespace Gameplay
