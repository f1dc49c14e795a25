#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

#include "core/logging/LimitedLog.h"
#include "net/transport/ControlDatagram.h"
#include "net/transport/DatagramSocket.h"
#include "net/transport/KcpSession.h"
#include "net/transport/KcpTransport.h"
#include "net/transport/MessageHandlers.h"
#include "net/transport/Standing.h"

namespace Net {

// The connections of clients to a match server. Their ids are 1, 2, 3 and so on. Received messages are handled at the
// beginning of a frame, before the steps of the matches. Messages are sent at the end of a frame. If a client sends
// invalid data, only this client is disconnected.
class NetworkServer {
public:
    explicit NetworkServer(Platform::Engine& engine);
    NetworkServer(const NetworkServer&) = delete;
    ~NetworkServer();

    Platform::Event<int32_t> onConnected;
    // Fired when a connection has ended, but never during a handler. The second argument is true if the client has
    // received everything that was sent to it.
    Platform::Event<int32_t, bool> onDisconnected;
    // The handlers for received messages. Their first argument is the id of the sender's connection. Messages without a
    // handler are dropped.
    MessageHandlers<int32_t> handlers;

    // Starts listening on the port from the settings. At most maxVisitors spectators can be connected at the same time,
    // plus at most maxVisitors clients that haven't joined a match yet. The number of players isn't limited. Throws
    // std::system_error if another program uses the port.
    void Listen(int maxVisitors);
    void Stop();
    uint16_t Port() const { return socket ? socket->Port() : 0; }

    void Disconnect(int32_t id);
    void DisconnectAll();
    bool IsConnected(int32_t id) const { return connections.contains(id); }
    // Marks a connection as that of a player, a visitor or a stranger. Returns false and changes nothing if there are
    // already too many visitors.
    bool SetStanding(int32_t id, Standing standing);
    std::vector<int32_t> Connections() const;
    size_t ConnectionsCount() const { return connections.size(); }

    // Sends a message to these clients, and skips those that aren't connected. Throws a WireError if the message can't
    // be serialized.
    void Send(const AnyMessage& message, std::span<const int32_t> ids);

private:
    struct Connection {
        int32_t id;
        NetworkAddress peer;
        int64_t attempt;
        KcpSession session;
        double since;  // time at which the connection got its current standing
        Standing standing = Standing::Stranger;
        bool isCongested = false;
        // `messages` counts the messages that were received in the current `second`.
        int64_t second = 0;
        int messages = 0;
    };

    using ConnectionPointer = std::shared_ptr<Connection>;

    void Receive();
    void Flush();
    void FlushSession(Connection& connection);
    void TakeControl(const NetworkAddress& peer, const ControlDatagram& control);
    void Accept(const NetworkAddress& peer, const ControlDatagram& request);
    void TakeSegments(const NetworkAddress& peer, std::span<const uint8_t> datagram);
    void TakeMessages(const ConnectionPointer& connection);
    // Counts a received message. Returns false if the client has sent too many in this second.
    bool CountMessage(Connection& connection) const;
    bool IsSilent(const Connection& connection) const;
    bool IsIdle(const Connection& connection) const;
    std::vector<ConnectionPointer> FindCompetingConnections(Standing standing, const NetworkAddress& peer) const;
    void DropLostConnections();
    void Drop(const ConnectionPointer& connection, const std::string& reason);
    void ReportDisconnected();
    void SendControl(const NetworkAddress& peer, const ControlDatagram& control);
    int64_t ProofOf(const NetworkAddress& peer, int64_t attempt) const;
    ConnectionPointer FindConversation(const NetworkAddress& peer, uint32_t conversation) const;
    double Now() const { return engine.time.unscaledTime; }

    Platform::Engine& engine;
    TransportSettings settings;
    std::optional<DatagramSocket> socket;
    std::string secret;
    int maxVisitors = 0;

    std::map<int32_t, ConnectionPointer> connections;
    std::unordered_map<uint32_t, ConnectionPointer> conversations;
    struct Ended {
        int32_t id;
        bool receivedAll;
    };
    std::vector<Ended> ended;
    int32_t lastId = 0;
    Marrowvale::LimitedLog log;

    Platform::NetworkWriter writer;
    Platform::Subscription begin, end;
};

}  // namespace Net
