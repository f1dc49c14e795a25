#pragma once

#include <memory>
#include <optional>
#include <string>

#include "net/client/IGameClient.h"
#include "net/client/IGameplayClient.h"
#include "net/messages/SessionMessages.h"
#include "platform/scene/Ref.h"

namespace Platform {
class Engine;
}

namespace Gameplay {

class GameplayClient final : public IGameplayClient, public Platform::Tracked {
public:
    // If willSeeOffer is true, the match server waits longer before it starts the match, so that the player can choose
    // consumables.
    GameplayClient(Platform::Engine& engine, std::string matchId, std::string ip, uint16_t port,
                   std::unique_ptr<IGameClient> client, bool willSeeOffer);
    ~GameplayClient() override { Dispose(); }

    bool IsDisposed() const { return isDisposed; }
    int32_t JoinMatchConnectionRetries() const override { return connectionRetries; }
    bool NeedRestart() const override;

    void Connect(const std::string& accessToken, std::function<void()> beforeJoinMatch, OnPrepared success,
                 OnFailure failure) override;
    void ConnectAsSpectator(std::function<void()> beforeJoinMatch, OnPrepared success, OnFailure failure) override;
    void Reconnect() override;
    void Disconnect(bool immediately) override;
    void ForceDisconnect(bool immediately) override;
    void Dispose() override;

    void StartLatencyMonitor(int32_t period, std::function<void(const Samples&)> onComplete) override;
    void StopLatencyMonitor() override;

    void Send(const Net::AnyMessage& message) override { client->Send(message); }
    void Handle(const Net::MessageType& type, MessageCallback callback) override;

private:
    void Join(std::function<void()> beforeJoinMatch, OnPrepared success, OnFailure failure);
    void OnPrepareMatch(const Server::PrepareMatchMessage& message, const OnPrepared& success);
    void OnConnectFailed(Net::TransportError error, const std::string& text);
    void OnTransportError(Net::TransportError error, const std::string& text);
    void OnTransportDisconnected();
    void FailToJoin(const Server::GameplayErrorMessage& error);
    void StopFollowingTransport();
    void JoinAgain();

    template <class Action>
    void Guard(const char* name, Action action);

    Platform::Engine& engine;
    const std::string matchId;
    const std::string ip;
    const uint16_t port;
    const std::unique_ptr<IGameClient> client;
    const bool willSeeOffer;

    Platform::Subscription transportErrors, transportDisconnects;
    // sendJoin sends the message that joins the match, also after reconnecting. couldNotConnect is the beginning of the
    // error message if connecting fails.
    std::function<void()> sendJoin;
    std::string couldNotConnect;
    OnFailure onJoinFailure;  // empty after the match server has replied to the join message
    std::optional<Server::GameplayErrorMessage> connectError;
    bool isConnecting = false;
    bool hasJoined = false;
    bool isDisposed = false;
    int32_t connectionRetries = 0;
    int32_t reconnects = 0;
};

}  // namespace Gameplay
