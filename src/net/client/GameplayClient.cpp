/*
 * Joins a match over a game client and joins again when the connection is lost. Connect and
 * ConnectAsSpectator store the join message to send, and Join subscribes to the transport,
 * connects, and then waits for the server to prepare the match or report an error. Before the
 * first successful join, failures go to the caller's callback. After it, a lost connection leads
 * through Reconnect and JoinAgain, whose outcome is reported by events. The counter `reconnects`
 * makes outdated planned attempts do nothing.
 */
#include "net/client/GameplayClient.h"

#include <utility>

#include "core/logging/ExceptionReports.h"
#include "core/tasks/MainThreadDispatcher.h"
#include "ecs/generated/components/rules.h"
#include "net/messages/BullseyeMessages.h"
#include "net/messages/InputMessage.h"
#include "net/messages/MatchResultMessages.h"
#include "net/messages/StateMessages.h"
#include "platform/loop/Engine.h"
#include "platform/scene/WhileAlive.h"

namespace Gameplay {

using Server::GameplayErrorMessage;
using Server::PrepareMatchMessage;
using Server::StateChangeBallMessage;
using Server::StateChangePlayerMessage;

namespace {

constexpr float ReconnectDelay = 0.5f;  // in seconds
constexpr int32_t Forbidden = 403;
constexpr int32_t NotFound = 404;

}  // namespace

GameplayClient::GameplayClient(Platform::Engine& engine, std::string matchId, std::string ip, uint16_t port,
                               std::unique_ptr<IGameClient> client, bool willSeeOffer)
    : engine(engine),
      matchId(std::move(matchId)),
      ip(std::move(ip)),
      port(port),
      client(std::move(client)),
      willSeeOffer(willSeeOffer) {}

// The state handlers are installed through Handle. If either is missing, JoinAgain asks for a
// restart instead of joining, provided that somebody listens for connection errors.
bool GameplayClient::NeedRestart() const {
    return !client->Handlers().Has<StateChangeBallMessage>() || !client->Handlers().Has<StateChangePlayerMessage>();
}

void GameplayClient::Connect(const std::string& accessToken, std::function<void()> beforeJoinMatch, OnPrepared success,
                             OnFailure failure) {
    // Kept as a function so that JoinAgain can repeat the same join, with the same access token.
    sendJoin = [this, accessToken] { client->Send(Server::JoinMatchMessage{matchId, accessToken, willSeeOffer}); };
    couldNotConnect = "Couldn't connect to " + ip + ":" + std::to_string(port) + ", ";
    Join(std::move(beforeJoinMatch), std::move(success), std::move(failure));
}

// The first callback is ignored: a spectator's join has no step before it.
void GameplayClient::ConnectAsSpectator(std::function<void()>, OnPrepared success, OnFailure failure) {
    sendJoin = [this] { client->Send(Server::JoinSpectatorMessage{matchId}); };
    couldNotConnect = "Couldn't connect to match as spectator, ";
    Join({}, std::move(success), std::move(failure));
}

void GameplayClient::Join(std::function<void()> beforeJoinMatch, OnPrepared success, OnFailure failure) {
    if (isDisposed) return;
    ++reconnects;  // cancels a planned reconnection
    isConnecting = true;
    connectError.reset();
    onJoinFailure = std::move(failure);
    // Subscribes before connecting, so that an error during the attempt is recorded for
    // OnConnectFailed.
    transportErrors = client->OnErrorHandler.Add(
        [this](Net::TransportError error, const std::string& text) { OnTransportError(error, text); });
    transportDisconnects = client->OnDisconnectedHandler.Add([this] { OnTransportDisconnected(); });

    const auto connected = [this, beforeJoinMatch = std::move(beforeJoinMatch), success = std::move(success)] {
        isConnecting = false;
        connectionRetries = 0;
        if (beforeJoinMatch) beforeJoinMatch();
        // Both handlers must be in place before sendJoin, or a quick answer from the server would
        // find no handler.
        client->Handlers().Set<PrepareMatchMessage>(
            [this, success](const PrepareMatchMessage& message) { OnPrepareMatch(message, success); });
        client->Handlers().Set<GameplayErrorMessage>([this](const GameplayErrorMessage& error) {
            // Disconnects first, which ends the transport subscriptions. Otherwise closing the
            // connection could be handled as a lost connection, and the server's own error might
            // not be what gets reported.
            Disconnect(true);
            FailToJoin(error);
        });
        sendJoin();
    };
    client->Connect(ip, port, connected,
                    [this](Net::TransportError error, const std::string& text) { OnConnectFailed(error, text); });
}

void GameplayClient::OnPrepareMatch(const PrepareMatchMessage& message, const OnPrepared& success) {
    // Stays true from now on, even while reconnecting. It makes later transport errors lead to a
    // reconnection instead of a failed join.
    hasJoined = true;
    onJoinFailure = nullptr;
    client->Handlers().Remove(Net::TypeOf<PrepareMatchMessage>());
    client->Handlers().Remove(Net::TypeOf<GameplayErrorMessage>());
    client->Send(Server::PreparingMatchMessage());
    if (success) success(message);
}

void GameplayClient::FailToJoin(const GameplayErrorMessage& error) {
    client->Handlers().Remove(Net::TypeOf<PrepareMatchMessage>());
    client->Handlers().Remove(Net::TypeOf<GameplayErrorMessage>());
    // Clears the callback before calling it, so a failure is reported at most once per join and
    // the callback can itself start a new join.
    if (const auto failure = std::exchange(onJoinFailure, nullptr)) failure(error);
}

void GameplayClient::OnConnectFailed(Net::TransportError error, const std::string& text) {
    StopFollowingTransport();
    isConnecting = false;
    ++connectionRetries;
    // Prefers the last error that the transport reported during the attempt, and otherwise uses
    // the one passed in.
    GameplayErrorMessage message = connectError.value_or(GameplayErrorMessage{static_cast<int32_t>(error), text});
    message.Message.insert(0, couldNotConnect);
    FailToJoin(message);
}

void GameplayClient::OnTransportError(Net::TransportError error, const std::string& text) {
    const GameplayErrorMessage message{static_cast<int32_t>(error), text};
    // Must be tested before `hasJoined`, which is already true when a reconnection attempt fails.
    if (isConnecting) {
        connectError = message;  // reported by OnConnectFailed
    } else if (hasJoined) {
        OnErrorHandler();
        client->Disconnect();  // fires an event that makes the client join again
    } else {
        StopFollowingTransport();
        FailToJoin(message);
    }
}

void GameplayClient::OnTransportDisconnected() {
    StopFollowingTransport();
    // The first join never succeeded, so the caller is told and no reconnection is planned.
    if (!hasJoined && onJoinFailure) {
        return FailToJoin(
            {static_cast<int32_t>(Net::TransportError::ConnectionClosed), "The server closed the connection"});
    }
    // Planned before the event fires, so a listener that calls Disconnect(true) or Dispose still
    // cancels it.
    Reconnect();
    OnDisconnectedHandler();
}

void GameplayClient::StopFollowingTransport() {
    transportErrors.End();
    transportDisconnects.End();
}

void GameplayClient::Reconnect() {
    if (isDisposed) return;
    // Each plan remembers its own number. If two are made within the delay and get 4 and 5, only
    // number 5 joins, because `reconnects` is 5 by then. Join and Disconnect raise the counter
    // too, which cancels a waiting plan.
    const auto join = Platform::WhileAlive(this, [this, number = ++reconnects] {
        if (!isDisposed && reconnects == number) JoinAgain();
    });
    Marrowvale::MainThreadDispatcher::DispatchAfter(engine, ReconnectDelay, join);
}

void GameplayClient::JoinAgain() {
    // Empty until Connect or ConnectAsSpectator has been called, so there is nothing to repeat.
    if (!sendJoin) return;
    if (!OnConnectErrorHandler.Empty() && NeedRestart()) {
        Marrowvale::ReportError("[GameplayClient] replace reconnect to restart.");
        return OnConnectErrorHandler();
    }
    // The callbacks from the first join aren't used again; listeners of OnReconnectedHandler learn
    // about the success instead.
    Join(
        {}, [this](const PrepareMatchMessage&) { OnReconnectedHandler(); },
        [this](const GameplayErrorMessage& error) {
            // With these two codes the server refuses the match itself, so they go to a separate
            // event. Other codes, including transport errors, count as connection errors. Once the
            // chosen event has listeners, no further attempt is planned here.
            const bool isGone = error.Code == Forbidden || error.Code == NotFound;
            Platform::Event<>& failed = isGone ? OnUnableToReconnectHandler : OnConnectErrorHandler;
            // This event has no listeners until the court has loaded. Until then, keep trying to connect.
            if (failed.Empty()) return Reconnect();
            failed();
        });
}

// Logs a standard exception and returns normally. The rest of the action is skipped, but the
// caller continues after it.
template <class Action>
void GameplayClient::Guard(const char* name, Action action) {
    try {
        action();
    } catch (const std::exception& error) {
        Marrowvale::LogException(error, name);
    }
}

void GameplayClient::Disconnect(bool immediately) {
    // The deferred call checks `isDisposed` when it runs, not when it is requested.
    if (!immediately) {
        return Marrowvale::MainThreadDispatcher::Of(engine).Dispatch(
            Platform::WhileAlive(this, [this] { Disconnect(true); }));
    }
    if (isDisposed) return;
    Guard("GameplayClient Disconnect", [&] {
        // Cancels a planned reconnection. Ending the subscriptions next keeps this disconnect from
        // planning a new one.
        ++reconnects;
        StopFollowingTransport();
        client->Disconnect();
    });
}

// Drops the connection but, unlike Disconnect, joins again after the usual delay. The transport's
// own event is silenced, so OnDisconnectedHandler is fired by hand.
void GameplayClient::ForceDisconnect(bool immediately) {
    if (!immediately) {
        return Marrowvale::MainThreadDispatcher::Of(engine).Dispatch(
            Platform::WhileAlive(this, [this] { ForceDisconnect(true); }));
    }
    if (isDisposed) return;
    Guard("GameplayClient ForceDisconnect", [&] {
        StopFollowingTransport();
        client->Disconnect();
        OnDisconnectedHandler();
    });
    // Outside the guarded block, so the reconnection is planned even if a step above throws a
    // standard exception.
    Reconnect();
}

void GameplayClient::Dispose() {
    if (isDisposed) return;
    // Set before the client is disposed of, so that nothing triggered by closing it can start a
    // reconnection.
    isDisposed = true;
    Guard("GameplayClient Dispose", [&] {
        StopFollowingTransport();
        client->Dispose();
    });
}

void GameplayClient::StartLatencyMonitor(int32_t period, std::function<void(const Samples&)> onComplete) {
    client->StartLatencyMonitor(period, std::move(onComplete));
}
void GameplayClient::StopLatencyMonitor() { client->StopLatencyMonitor(); }

void GameplayClient::Handle(const Net::MessageType& type, MessageCallback callback) {
    // An empty callback removes the handler for this type, which can make NeedRestart return true.
    if (!callback) return client->Handlers().Remove(type);
    // A cancelled match also ends the connection. The wrapper passes the disconnect to the main
    // thread's dispatcher instead of closing the client directly inside its message handler. This
    // happens only if a callback is registered for the message.
    if (type == Net::TypeOf<Server::CancelMatchMessage>()) {
        callback = [this, callback = std::move(callback)](const void* message) {
            Disconnect(false);
            callback(message);
        };
    }
    client->Handlers().Set(type, std::move(callback));
}

}  // namespace Gameplay
