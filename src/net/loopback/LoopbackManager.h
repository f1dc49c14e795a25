#pragma once

#include <map>
#include <memory>
#include <vector>

#include "net/server/IMatchRouter.h"
#include "net/transport/MessageHandlers.h"
#include "platform/loop/Event.h"
#include "platform/scene/Ref.h"

namespace Platform {
class Engine;
}

namespace Gameplay {

// Joins clients and the match server of one process without a network. Every message arrives at the beginning of the
// next frame, in the order in which all were sent; its handler is looked for only then.
class LoopbackManager : public Platform::Tracked {
public:
    explicit LoopbackManager(Platform::Engine& engine);
    LoopbackManager(const LoopbackManager&) = delete;

    Net::MessageHandlers<Server::ConnectionId> serverHandlers;

    // The handlers must stay until Disconnect. Numbers are never given twice.
    Server::ConnectionId Connect(Net::MessageHandlers<>& clientHandlers);
    void Disconnect(Server::ConnectionId client) { clients.erase(client); }
    size_t ConnectionsCount() const { return clients.size(); }

    void SendFromConnection(Server::ConnectionId client, const Net::AnyMessage& message);
    // To one who was never connected: without a word.
    void SendToConnection(Server::ConnectionId client, const Net::AnyMessage& message);

private:
    struct UnderWay {
        bool toServer;
        Server::ConnectionId client;
        const Net::MessageType& type;
        std::shared_ptr<void> message;
    };

    void Deliver();
    void DeliverToServer(const UnderWay& item) const;
    void DeliverToClient(const UnderWay& item) const;

    Platform::Engine& engine;
    std::map<Server::ConnectionId, Net::MessageHandlers<>*> clients;
    Server::ConnectionId lastClient = 0;
    std::vector<UnderWay> underWay;
    Platform::Subscription begin;
};

}  // namespace Gameplay
