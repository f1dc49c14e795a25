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

// Connects clients to a match server in the same process, without a network. Messages are delivered at the beginning of
// the next frame, in the order in which they were sent. They go to the handlers that exist at that time.
class LoopbackManager : public Platform::Tracked {
public:
    explicit LoopbackManager(Platform::Engine& engine);
    LoopbackManager(const LoopbackManager&) = delete;

    Net::MessageHandlers<Server::ConnectionId> serverHandlers;

    // Connects a client, and returns the id of the connection. clientHandlers must exist until Disconnect is called.
    // Ids are never reused.
    Server::ConnectionId Connect(Net::MessageHandlers<>& clientHandlers);
    void Disconnect(Server::ConnectionId client) { clients.erase(client); }
    size_t ConnectionsCount() const { return clients.size(); }

    void SendFromConnection(Server::ConnectionId client, const Net::AnyMessage& message);
    // Sends a message to a client. Ignores ids that no client has ever had, such as those of bots.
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
