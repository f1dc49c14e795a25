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

// The connection between a player's game and the match server, for a single match. It joins the match and exchanges
// messages. If the connection is lost, it joins again automatically. All calls and callbacks happen on the main thread,
// between the steps of the match world.
class IGameplayClient : public IHealthcheckClient, public IMatchStateClient {
public:
    using OnPrepared = std::function<void(const Server::PrepareMatchMessage&)>;
    using OnFailure = std::function<void(const Server::GameplayErrorMessage&)>;
    using Samples = std::vector<int16_t>;  // round-trip times in milliseconds

    Platform::Event<> OnDisconnectedHandler;  // the connection was lost; the client will connect again
    Platform::Event<> OnErrorHandler;
    Platform::Event<> OnReconnectedHandler;
    Platform::Event<> OnUnableToReconnectHandler;  // the match is gone, or the server rejects the player
    Platform::Event<> OnConnectErrorHandler;       // reconnecting has failed for another reason

    std::string accessToken;  // proves the player's identity to the match server

    // Returns how many attempts to connect have failed since the last successful one.
    virtual int32_t JoinMatchConnectionRetries() const = 0;
    // Returns true if the callbacks for the match's state have been removed. In this case, the client can't continue
    // the match after a lost connection, so the game must restart instead of reconnecting.
    virtual bool NeedRestart() const = 0;

    // The next two functions connect to the match server and join the match. Then they call either `success` or
    // `failure`. Connect calls beforeJoinMatch as soon as the connection is established. ConnectAsSpectator ignores it.
    virtual void Connect(const std::string& accessToken, std::function<void()> beforeJoinMatch, OnPrepared success,
                         OnFailure failure) = 0;
    virtual void ConnectAsSpectator(std::function<void()> beforeJoinMatch, OnPrepared success, OnFailure failure) = 0;
    // Waits for half a second, and then joins the match again.
    virtual void Reconnect() = 0;
    // Ends the connection, either immediately or in the next frame. The client doesn't connect again automatically.
    virtual void Disconnect(bool immediately) = 0;
    // Ends the connection for good. All later calls do nothing. The client's own callbacks are allowed to call this,
    // but must not destroy the client.
    virtual void Dispose() = 0;

    // Measures the round-trip time every `period` milliseconds. Whenever the measurement pauses or stops, onComplete
    // gets all samples.
    virtual void StartLatencyMonitor(int32_t period, std::function<void(const Samples&)> onComplete) = 0;
    virtual void StopLatencyMonitor() = 0;

    // The functions from here to SendHealthCheck send messages to the match server.
    void Equipped(const Server::EquippingMessage& message) { Send(message); }
    void SendReadyForMatch();
    void SendGameplayFeaturesCheatMessage(const Server::GameplayFeaturesCheatMessage& message) { Send(message); }
    void SendHealthCheck() final;

    // The functions from here on set callbacks for messages from the match server. The first five callbacks run only
    // once, when the next message of their type arrives.
    void OnEquipped(std::function<void(const Server::EquippedMessage&)> callback) { OnNext(std::move(callback)); }
    void OnMatchStarted(std::function<void(const Server::StartMatchMessage&)> callback) { OnNext(std::move(callback)); }
    void OnMatchEnded(std::function<void(const Server::MatchEndedMessage&)> callback) { OnNext(std::move(callback)); }
    void OnReplayMatchEnded(std::function<void(const Server::ReplayMatchEndedMessage&)> callback) {
        OnNext(std::move(callback));
    }
    // Once this message arrives, the client disconnects automatically.
    void OnMatchCancelled(std::function<void(const Server::CancelMatchMessage&)> callback) {
        OnNext(std::move(callback));
    }
    // The callbacks from here on run for every message of their type.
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

    // Removes the callbacks for the states of balls, players and the game.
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
