/*
 * Keeps the game's connection on top of an IPitayaClient, turning its network events into calls of
 * the current handler, and its replies into success or failure callbacks. Connect and Reconnect
 * start a cycle of attempts, and each attempt subscribes to the network events before it connects.
 * That subscription outlives a successful attempt, so that it also reports the later loss of the
 * connection. Pushes take a separate path, with one event per route that passes each message to
 * its subscribers.
 */
#include "metagame/connection/MetagameClient.h"

#include <algorithm>
#include <boost/json.hpp>

#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "core/net/PitayaCodes.h"
#include "core/util/SimpleJson.h"
#include "net/metagame/NullMetagameClient.h"

namespace Metagame {

using boost::json::object;
using Gameplay::NetworkError;

namespace {

// Gives an empty string if the member is missing or isn't a string, so a reply with the number 200
// as its code counts as failed.
std::string TextIn(const object& reply, const char* key) {
    const auto* value = reply.if_contains(key);
    return value && value->is_string() ? std::string(value->get_string()) : "";
}

bool IsSuccess(const std::string& code) {
    return Server::PitayaCodes::Is(code, 200) || Server::PitayaCodes::Is(code, 201);
}

}  // namespace

MetagameClient::MetagameClient(std::unique_ptr<IPitayaClient> client, std::string host, uint16_t port,
                               int connectionRetries)
    : client(std::move(client)),
      host(std::move(host)),
      port(port),
      connectionRetries(std::max(connectionRetries, 0)),
      handler(std::make_shared<Gameplay::NullMetagameClientHandler>()) {}

void MetagameClient::BeginCycle(bool isReconnection) {
    // With 2 retries, the count starts at 3 and drops to 2, 1 and 0 as the attempts begin. The
    // third failure finds 0 and goes to the handler.
    remainingAttempts = connectionRetries + 1;
    Attempt(isReconnection);
}

void MetagameClient::Attempt(bool isReconnection) {
    --remainingAttempts;
    if (!client) return Logger::LogError("ReconnectInternal error because of client is null");
    listener =
        client->NetWorkStateChangedEvent.Add([this, isReconnection](PitayaNetWorkState state, const auto& error) {
            OnNetworkState(state, error, isReconnection);
        });
    client->Connect(host, port);
}

void MetagameClient::OnNetworkState(PitayaNetWorkState state, const NetworkError& error, bool isReconnection) {
    const HandlerPointer current = handler;  // a copy, because a callback can replace the handler
    const bool isDown =
        client->State() == PitayaClientState::Inited || client->State() == PitayaClientState::Disconnecting;
    switch (state) {
        case PitayaNetWorkState::FailToConnect:
            // End the subscription before the next attempt or the handler call, since both can
            // store a new one in listener. Ending it afterwards would silence the new connection.
            listener.End();
            if (remainingAttempts > 0) return Attempt(isReconnection);
            return current->OnFailedToConnect(*this, error);
        case PitayaNetWorkState::Connected:
            return isReconnection ? current->OnReconnected(*this) : current->OnConnected(*this);
        case PitayaNetWorkState::Disconnected:
            // If a connection has been started again in the meantime, this event concerns the old
            // one, and the listener must stay.
            if (!isDown) return;
            listener.End();
            return current->OnDisconnected(*this, error);
        case PitayaNetWorkState::Kicked:
            if (!isDown) return;
            listener.End();
            return current->OnKicked(*this);
        default: return;
    }
}

void MetagameClient::Disconnect() {
    listener.End();
    if (client) client->Disconnect();
}

// Keeps the subscription, unlike Disconnect, so the handler still gets OnDisconnected when the
// client reports the end.
void MetagameClient::ForceDisconnect() {
    if (client) client->Disconnect();
}

void MetagameClient::ClearCallbacks() { handler = std::make_shared<Gameplay::NullMetagameClientHandler>(); }

void MetagameClient::Destroy() {
    ClearCallbacks();
    listener.End();
    client.reset();
}

void MetagameClient::Request(const std::string& route, const object& parameters, Success success, Failure failure,
                             std::optional<int> timeoutSeconds) {
    // Both the reply and the error path call failure without a check, so it must never be empty.
    if (!failure) failure = [](const auto&, const auto&, const auto&) {};
    if (!client) return failure("client is null", "", {});
    const auto take = [success = std::move(success), failure](const object& reply) {
        const std::string code = TextIn(reply, "code");
        if (!IsSuccess(code)) return failure(TextIn(reply, "msg"), code, reply);
        const object* payload = Utils::FindObject(reply, "payload");
        if (success) success(payload ? *payload : object());
    };
    // Errors from the client come with metadata instead of a reply object. It becomes the payload,
    // so that failure callbacks find details in the same place as in a refused reply. Without
    // metadata, they get an empty object.
    client->Request(route, parameters, timeoutSeconds, take, [failure](const PitayaError& error) {
        object reply;
        if (!error.Metadata.empty()) {
            object& details = reply["payload"].emplace_object();
            for (const auto& [key, value] : error.Metadata) details[key] = value;
        }
        failure(error.Msg, error.Code, reply);
    });
}

void MetagameClient::HealthCheck(Success success, Failure failure) {
    if (IsConnected()) {
        Request("connector.healthCheckHandler.healthCheck", {}, std::move(success), std::move(failure),
                kHealthCheckTimeoutSeconds);
    } else if (failure) {
        failure("IsDisconnected", "", {});
    }
}

Platform::Subscription MetagameClient::Subscribe(const std::string& route, Push callback) {
    const auto [entry, isNew] = pushes.try_emplace(route);
    // Register each route only once, because PitayaClient keeps a single callback per route. The
    // captured references stay valid, as a std::map doesn't move its elements and no route is
    // erased.
    if (isNew && client) {
        client->OnRoute(route, [&route = entry->first, &listeners = entry->second](const object& message) {
            // Catch exceptions, so that all other listeners still get the message.
            listeners.Each([&](const Push& listener) {
                try {
                    listener(message);
                } catch (const std::exception& error) {
                    Marrowvale::LogException(error, "Invalid push message " + route);
                }
            });
        });
    }
    return entry->second.Add(std::move(callback));
}

}  // namespace Metagame
