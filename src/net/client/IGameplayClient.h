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
    // Drops the connection, after which the client joins again.
    virtual void ForceDisconnect(bool immediately) = 0;
    // Ends it all. What is asked of the client afterwards does nothing. Inside its own callbacks it can be disposed of,
    // but not destroyed.
    virtual void Dispose() = 0;

    // A sample every so many milliseconds. All of them are handed out whenever sampling stops.
    virtual void StartLatencyMonitor(int32_t period, std::function<void(const Samples&)> onComplete) = 0;
    virtual void StopLatencyMonitor() = 0;

    // Messages to the server. They are lost while there is no connection.
    virtual void Equipped(const Server::EquippingMessage& message) = 0;
    virtual void SendReadyForMatch() = 0;
    virtual void SendGameplayFeaturesCheatMessage(const Server::GameplayFeaturesCheatMessage& message) = 0;

    // Messages from the server: each has one callback, and a new one takes the place of the old. These are called
    // once;
    virtual void OnEquipped(std::function<void(const Server::EquippedMessage&)> callback) = 0;
    virtual void OnMatchStarted(std::function<void(const Server::StartMatchMessage&)> callback) = 0;
    virtual void OnMatchEnded(std::function<void(const Server::MatchEndedMessage&)> callback) = 0;
    virtual void OnReplayMatchEnded(std::function<void(const Server::ReplayMatchEndedMessage&)> callback) = 0;
    virtual void OnMatchCancelled(std::function<void(const Server::CancelMatchMessage&)> callback) = 0;
    // and these every time.
    virtual void OnEndMatch(std::function<void(const Server::BullseyeEndMatchMessage&)> callback) = 0;
    virtual void OnJoinedMatch(std::function<void(const Server::JoinMatchMessage&)> callback) = 0;
    virtual void OnLeftMatch(std::function<void(const Server::LeftMatchMessage&)> callback) = 0;
    using IMatchStateClient::OnGameStateChange;
    virtual void OnGameStateChange(std::function<void(const Server::BullseyeGameStateMessage&)> callback) = 0;
    virtual void OnEmojiReceived(std::function<void(const ECSEmojiInputComponent&)> callback) = 0;
    virtual void OnLatencyLevelReceived(std::function<void(const Server::LatencyLevelMessage&)> callback) = 0;

    // Those of ball, players and game state.
    virtual void ResetStateHandlers() = 0;
    virtual void ResetLeftMatchHandler() = 0;
};

}  // namespace Gameplay
