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

// The result of handling a message. `status` has the same meaning as in HTTP.
struct HandlerResult {
    int32_t status = 200;
    std::string error;
};

// The connections of clients and bots to all matches in this process. There is one implementation for a match server on
// the network, and one for a match inside a client. Handlers and events run on the main thread, between the steps of
// the matches.
class IGameServer : public IMatchRouter {
public:
    Platform::Event<ConnectionId> OnConnectedHandler;
    // Fired when a connection has ended. The second argument is true if the client has received everything that was
    // sent to it.
    Platform::Event<ConnectionId, bool> OnDisconnectedHandler;

    // Returns the configuration that all matches on this server use.
    virtual const Gameplay::GameRemoteConfig& GameplayRemoteConfig() const = 0;

    virtual ConnectionId CreateBotConnection() = 0;
    virtual void Disconnect(ConnectionId connection) = 0;
    virtual void DisconnectAllClients() = 0;
    // Marks a connection as that of a player, a visitor or a stranger. Returns false and changes nothing if there are
    // already too many visitors. A match inside a client has no such limit.
    virtual bool SetStanding(ConnectionId connection, Net::Standing standing) { return true; }
    virtual size_t ConnectionsCount() const = 0;  // without bots

    // Sets the handler for a type of message, and replaces the previous one. If the handler throws, the sender of the
    // message is disconnected, except in a match inside a client.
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
