/*
 * Queues copies of the messages between clients and a match server in one process, and passes them
 * to their handlers when the engine begins a frame. Both send functions append to the same queue,
 * so the order of sending holds across both directions. The receiver is looked up only on
 * delivery, so a message to a client that has disconnected in the meantime is logged and dropped.
 */
#include "net/loopback/LoopbackManager.h"

#include <string>
#include <utility>

#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "platform/loop/Engine.h"

namespace Gameplay {

LoopbackManager::LoopbackManager(Platform::Engine& engine)
    : engine(engine), begin(engine.onBegin.Add([this] { Deliver(); })) {}

Server::ConnectionId LoopbackManager::Connect(Net::MessageHandlers<>& clientHandlers) {
    // Increments before use, so the first id is 1.
    clients[++lastClient] = &clientHandlers;
    return lastClient;
}

void LoopbackManager::SendFromConnection(Server::ConnectionId client, const Net::AnyMessage& message) {
    // Copies the message, because AnyMessage only points to the sender's object, which may be gone
    // by the next frame.
    underWay.push_back({true, client, message.type, message.type.copy(message.value)});
}

void LoopbackManager::SendToConnection(Server::ConnectionId client, const Net::AnyMessage& message) {
    // The id of a disconnected client passes this check. DeliverToClient handles that case.
    if (client <= Server::NoConnection || client > lastClient) return;
    underWay.push_back({false, client, message.type, message.type.copy(message.value)});
}

void LoopbackManager::Deliver() {
    const Platform::Ref<LoopbackManager> self(this);
    // Empties the queue before the loop. Messages that handlers send now therefore wait for the
    // next frame, and can't invalidate the iteration.
    for (const UnderWay& item : std::exchange(underWay, {})) {
        if (!self) return;  // a handler has ended the match, which has destroyed this object
        engine.Guard([&] { item.toServer ? DeliverToServer(item) : DeliverToClient(item); });
    }
}

void LoopbackManager::DeliverToServer(const UnderWay& item) const {
    if (serverHandlers.Call(item.client, {item.type, item.message.get()})) return;
    Marrowvale::ReportError("Local Server is not registered for message type = " + std::to_string(item.type.id));
}

void LoopbackManager::DeliverToClient(const UnderWay& item) const {
    const auto client = clients.find(item.client);
    if (client == clients.end()) {
        Logger::LogError("Local Server doesn't know about connid = {ConnectionId}, message type = {MessageType}",
                         item.client, item.type.name);
    } else if (!client->second->Call({item.type, item.message.get()})) {
        Logger::LogError("Client Handler on Local Server is not registered for message type = {MessageType}",
                         item.type.name);
    }
}

}  // namespace Gameplay
