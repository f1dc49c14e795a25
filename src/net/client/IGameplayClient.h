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

// The client side of one match: joins it, talks with its server, and joins again by itself when the connection drops.
// Everything happens on the main thread, between the steps of a match world.
class IGameplayClient : public IHealthcheckClient, public IMatchStateClient {
public:
    using OnPrepared = std::function<void(const Server::PrepareMatchMessage&)>;
    using OnFailure = std::function<void(const Server::GameplayErrorMessage&)>;
    using Samples = std::vector<int16_t>;  // round trips in milliseconds

    Platform::Event<> OnDisconnectedHandler;  // the connection dropped; a new one follows
    Platform::Event<> OnErrorHandler;
    Platform::Event<> OnReconnectedHandler;
    Platform::Event<> OnUnableToReconnectHandler;  // the match no longer takes the player
    Platform::Event<> OnConnectErrorHandler;       // joining again failed otherwise

    std::string accessToken;  // by which the match server knows the player

    // Connects that failed since the last that succeeded.
    virtual int32_t JoinMatchConnectionRetries() const = 0;
    // Whether nobody listens any more for the state of the match, so that there is nothing to come back to.
    virtual bool NeedRestart() const = 0;

    // beforeJoinMatch is called once there is a connection. Either success or failure follows; a broken connect can
    // report two failures.
    virtual void Connect(const std::string& accessToken, std::function<void()> beforeJoinMatch, OnPrepared success,
                         OnFailure failure) = 0;
    virtual void ConnectAsSpectator(std::function<void()> beforeJoinMatch, OnPrepared success, OnFailure failure) = 0;
    // In half a second.
    virtual void Reconnect() = 0;
    // For good, now or in the next frame.
    virtual void Disconnect(bool immediately) = 0;
    // Ends it all. What is asked of the client afterwards does nothing. Inside its own callbacks it can be disposed of,
    // but not destroyed.
    virtual void Dispose() = 0;

    // A sample every so many milliseconds. All of them are handed out whenever sampling stops.
    virtual void StartLatencyMonitor(int32_t period, std::function<void(const Samples&)> onComplete) = 0;
    virtual void StopLatencyMonitor() = 0;

    // Messages to the server.
    void Equipped(const Server::EquippingMessage& message) { Send(message); }
    void SendReadyForMatch();
    void SendGameplayFeaturesCheatMessage(const Server::GameplayFeaturesCheatMessage& message) { Send(message); }
    void SendHealthCheck() final;

    // Messages from the server. These are heard once:
    void OnEquipped(std::function<void(const Server::EquippedMessage&)> callback) { OnNext(std::move(callback)); }
    void OnMatchStarted(std::function<void(const Server::StartMatchMessage&)> callback) { OnNext(std::move(callback)); }
    void OnMatchEnded(std::function<void(const Server::MatchEndedMessage&)> callback) { OnNext(std::move(callback)); }
    void OnReplayMatchEnded(std::function<void(const Server::ReplayMatchEndedMessage&)> callback) {
        OnNext(std::move(callback));
    }
    // The client has left the match then.
    void OnMatchCancelled(std::function<void(const Server::CancelMatchMessage&)> callback) {
        OnNext(std::move(callback));
    }
    // And these every time:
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

    // Those of ball, players and game state.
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
