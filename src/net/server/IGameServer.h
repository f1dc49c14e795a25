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

// What became of a message, after the manner of HTTP.
struct HandlerResult {
    int32_t status = 200;
    std::string error;
};

// The server of the matches in this process, as their router sees it: over the network, or for a match inside the
// client. Handlers and events come on the main thread, between the steps of the matches.
class IGameServer : public IMatchRouter {
public:
    Platform::Event<ConnectionId> OnConnectedHandler;
    // With whether all that was sent to it has arrived.
    Platform::Event<ConnectionId, bool> OnDisconnectedHandler;

    // What all matches of this server are played with.
    virtual const Gameplay::GameRemoteConfig& GameplayRemoteConfig() const = 0;

    virtual ConnectionId CreateBotConnection() = 0;
    virtual void Disconnect(ConnectionId connection) = 0;
    virtual void DisconnectAllClients() = 0;
    // Whether his place is his. False, and nothing changes, when there is none for another visitor; where nobody comes
    // from outside, there always is.
    virtual bool SetStanding(ConnectionId connection, Net::Standing standing) { return true; }
    virtual size_t ConnectionsCount() const = 0;  // without bots

    // One handler for each type of message; a new one takes the place of the old. One that throws costs the sender his
    // connection.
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
