#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>

#include "net/server/IMatchRouter.h"
#include "net/transport/MessageHandlers.h"
#include "net/transport/Standing.h"
#include "platform/loop/Event.h"

namespace Gameplay {
struct GameRemoteConfig;
}

namespace Server {

// The result of handling a message. Its status codes are like those of HTTP.
struct HandlerResult {
    int32_t status = 200;
    std::string error;
};

// The server of all matches in this process, as the match router sees it. It serves clients on the network, or a match
// inside the client. Handlers and events run on the main thread, between the steps of the matches.
class IGameServer : public IMatchRouter {
public:
    Platform::Event<ConnectionId> OnConnectedHandler;
    // The flag says whether everything sent to the connection has arrived.
    Platform::Event<ConnectionId, bool> OnDisconnectedHandler;

    // The configuration that all matches of this server use.
    virtual const Gameplay::GameRemoteConfig& GameplayRemoteConfig() const = 0;

    virtual ConnectionId CreateBotConnection() = 0;
    virtual void Disconnect(ConnectionId connection) = 0;
    virtual void DisconnectAllClients() = 0;
    // Returns false, without changing anything, if the server has no room for another visitor. A server inside the
    // client has room for everyone.
    virtual bool SetStanding(ConnectionId connection, Net::Standing standing) { return true; }
    virtual size_t ConnectionsCount() const = 0;  // without bots

    // Sets the handler for a type of message, replacing any previous one. If it throws, a network server disconnects
    // the sender.
    template <class T>
    Platform::Subscription RegisterHandler(std::function<HandlerResult(ConnectionId, const T&)> handler) {
        auto entry = std::make_shared<decltype(handler)>(std::move(handler));
        Handlers().template Set<T>([this, entry = std::weak_ptr(entry)](ConnectionId sender, const T& message) {
            if (const auto handler = entry.lock()) OnHandled((*handler)(sender, message));
        });
        return Platform::Subscription(std::move(entry));
    }

protected:
    virtual Net::MessageHandlers<ConnectionId>& Handlers() = 0;
    virtual void OnHandled(const HandlerResult& result) {}
};

}  // namespace Server
