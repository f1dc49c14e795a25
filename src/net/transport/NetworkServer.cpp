#include "net/transport/NetworkServer.h"

#include <algorithm>
#include <cstring>
#include <limits>

#include "core/logging/ExceptionReports.h"
#include "core/security/Digest.h"

namespace Net {

namespace {

// The maximum number of datagrams per frame. If there are more, they are handled in the next frame, so that an attack
// with many datagrams doesn't stop the matches.
constexpr int DatagramsPerFrame = 20000;

template <class T>
T RandomNumber() {
    T number;
    std::memcpy(&number, Marrowvale::RandomBytes(sizeof number).data(), sizeof number);
    return number;
}

}  // namespace

NetworkServer::NetworkServer(Platform::Engine& engine)
    : engine(engine),
      log(engine.time),
      begin(engine.onBegin.Add([this, &engine] { engine.Guard([this] { Receive(); }); })),
      end(engine.onRender.Add([this] { Flush(); })) {}

NetworkServer::~NetworkServer() { DisconnectAll(); }

void NetworkServer::Listen(int newMaxVisitors) {
    Stop();
    settings = KcpTransport::SettingsOf(engine);
    secret = Marrowvale::RandomBytes(32);
    maxVisitors = newMaxVisitors;
    socket.emplace(DatagramSocket::Listening(settings.address, settings.port, settings.conditions));
}

void NetworkServer::Stop() {
    DisconnectAll();
    ReportDisconnected();
    socket.reset();
}

std::vector<int32_t> NetworkServer::Connections() const {
    std::vector<int32_t> ids;
    for (const auto& [id, connection] : connections) ids.push_back(id);
    return ids;
}

bool NetworkServer::SetStanding(int32_t id, Standing standing) {
    const auto found = connections.find(id);
    if (found == connections.end() || found->second->standing == standing) return true;
    Connection& connection = *found->second;
    if (standing == Standing::Visitor && !FindCompetingConnections(standing, connection.peer).empty()) return false;
    connection.standing = standing;
    connection.since = Now();
    return true;
}

void NetworkServer::Send(const AnyMessage& message, std::span<const int32_t> ids) {
    bool isWritten = false;
    for (const int32_t id : ids) {
        const auto found = connections.find(id);
        if (found == connections.end()) continue;
        if (!std::exchange(isWritten, true)) WriteMessage(writer, message);
        Connection& connection = *found->second;
        if (!connection.session.Send(writer.Bytes())) connection.isCongested = true;
    }
}

void NetworkServer::Disconnect(int32_t id) {
    const auto found = connections.find(id);
    if (found == connections.end()) return;
    const std::shared_ptr<Connection> connection = found->second;
    connections.erase(found);
    conversations.erase(connection->session.Conversation());
    ended.push_back({id, connection->session.Waiting() == 0});
    // Try to send the last messages.
    FlushSession(*connection);
    for (int i = 0; i < ControlDatagram::CloseCopies; ++i) {
        SendControl(connection->peer, {ControlDatagram::Close, 0, 0, connection->session.Conversation()});
    }
}

void NetworkServer::DisconnectAll() {
    for (const int32_t id : Connections()) Disconnect(id);
}

void NetworkServer::ReportDisconnected() {
    for (const auto& [id, receivedAll] : std::exchange(ended, {})) {
        engine.Guard([&] { onDisconnected(id, receivedAll); });
    }
}

// Doesn't log the player's IP address, because players are told that the server doesn't store it.
void NetworkServer::Drop(const ConnectionPointer& connection, const std::string& reason) {
    log.LogWarning("Closing connection {ConnectionId}: {Reason}", connection->id, reason);
    Disconnect(connection->id);
}

void NetworkServer::Receive() {
    for (int i = 0; socket && i < DatagramsPerFrame; ++i) {
        const auto datagram = socket->Receive(Now());
        if (!datagram) break;
        if (const auto control = ControlDatagram::Read(datagram->bytes)) {
            TakeControl(datagram->peer, *control);
        } else {
            TakeSegments(datagram->peer, datagram->bytes);
        }
    }
    DropLostConnections();
    ReportDisconnected();
}

void NetworkServer::TakeControl(const NetworkAddress& peer, const ControlDatagram& control) {
    if (control.kind == ControlDatagram::Close) {
        const ConnectionPointer connection = FindConversation(peer, control.conversation);
        if (connection) Disconnect(connection->id);
    } else if (control.kind == ControlDatagram::Connect) {
        const int64_t proof = ProofOf(peer, control.attempt);
        if (control.proof == proof) {
            Accept(peer, control);
        } else {
            SendControl(peer, {ControlDatagram::Prove, control.attempt, proof});
        }
    }
}

void NetworkServer::Accept(const NetworkAddress& peer, const ControlDatagram& request) {
    for (const auto& [id, known] : connections) {
        if (known->attempt != request.attempt || known->peer != peer) continue;
        return SendControl(peer, {ControlDatagram::Accept, request.attempt, 0, known->session.Conversation()});
    }
    // If there is no room for another connection, disconnect the client that has been waiting the longest without
    // joining a match. This hardly ever affects real players, because they join a match immediately. It also prevents
    // attackers from taking up all the room.
    if (const auto crowd = FindCompetingConnections(Standing::Stranger, peer); !crowd.empty()) {
        const auto since = [](const ConnectionPointer& connection) { return connection->since; };
        Disconnect((*std::ranges::min_element(crowd, {}, since))->id);
    }

    do {
        lastId = lastId == std::numeric_limits<int32_t>::max() ? 1 : lastId + 1;
    } while (connections.contains(lastId));
    uint32_t conversation = 0;
    while (conversation == 0 || conversations.contains(conversation)) conversation = RandomNumber<uint32_t>();

    const auto connection = std::make_shared<Connection>(lastId, peer, request.attempt,
                                                         KcpSession(conversation, KcpSession::Moment(Now())), Now());
    connections[connection->id] = conversations[conversation] = connection;
    SendControl(peer, {ControlDatagram::Accept, request.attempt, 0, conversation});
    engine.Guard([&] { onConnected(connection->id); });
}

// Returns the connections of the same standing that leave no room for another one. Returns an empty list if there is
// room.
std::vector<NetworkServer::ConnectionPointer> NetworkServer::FindCompetingConnections(
    Standing standing, const NetworkAddress& peer) const {
    std::vector<ConnectionPointer> all, neighbours;
    for (const auto& [id, connection] : connections) {
        if (connection->standing != standing) continue;
        all.push_back(connection);
        if (connection->peer.IsProbablySameUserAs(peer)) neighbours.push_back(connection);
    }
    if (std::ssize(neighbours) >= settings.visitorsOfAnAddress) return neighbours;
    if (std::ssize(all) >= maxVisitors) return all;
    return {};
}

void NetworkServer::TakeSegments(const NetworkAddress& peer, std::span<const uint8_t> datagram) {
    if (datagram.size() < KcpSession::HeaderSize) return;
    uint32_t conversation;
    std::memcpy(&conversation, datagram.data(), sizeof conversation);
    const ConnectionPointer connection = FindConversation(peer, conversation);
    if (!connection) {
        // Reply that this address has no such connection, for example because the server has restarted. Clients also
        // use this reply to find out whether they have switched to another network.
        return SendControl(peer, {ControlDatagram::Close, 0, 0, conversation});
    }
    if (connection->session.Receive(datagram, KcpSession::Moment(Now()))) {
        TakeMessages(connection);
    } else {
        Drop(connection, "invalid data");
    }
}

void NetworkServer::TakeMessages(const ConnectionPointer& connection) {
    while (IsConnected(connection->id)) {
        const auto message = connection->session.TakeMessage();
        if (!message) return;
        if (!CountMessage(*connection)) return Drop(connection, "too many messages in one second");
        try {
            handlers.Read(connection->id, *message);
        } catch (const std::exception& error) {
            log.LogError(error, "Could not handle a message from connection {ConnectionId}", connection->id);
            // Report logic errors, because they are bugs in the server. All other exceptions are caused by the sender.
            if (dynamic_cast<const std::logic_error*>(&error))
                Marrowvale::ReportException(error, "Could not handle a message from a client");
            if (IsConnected(connection->id)) Drop(connection, error.what());
        }
    }
}

bool NetworkServer::CountMessage(Connection& connection) const {
    const auto second = static_cast<int64_t>(Now());
    if (second != std::exchange(connection.second, second)) connection.messages = 0;
    return ++connection.messages <= settings.messagesPerSecond;
}

void NetworkServer::DropLostConnections() {
    std::vector<ConnectionPointer> lost;
    for (const auto& [id, connection] : connections) {
        if (connection->isCongested || IsSilent(*connection) || IsIdle(*connection)) lost.push_back(connection);
    }
    for (const ConnectionPointer& connection : lost) {
        if (connection->isCongested) {
            Drop(connection, "too many unacknowledged messages");
        } else if (IsIdle(*connection)) {
            Drop(connection, "joined no match in time");
        } else {
            Drop(connection, "stopped responding");
        }
    }
}

bool NetworkServer::IsSilent(const Connection& connection) const {
    return connection.session.SilentFor(KcpSession::Moment(Now())) > settings.silenceTimeout * 1000.0;
}

bool NetworkServer::IsIdle(const Connection& connection) const {
    return connection.standing == Standing::Stranger && Now() - connection.since > settings.joinTimeout;
}

NetworkServer::ConnectionPointer NetworkServer::FindConversation(const NetworkAddress& peer,
                                                                 uint32_t conversation) const {
    const auto found = conversations.find(conversation);
    return found != conversations.end() && found->second->peer == peer ? found->second : nullptr;
}

int64_t NetworkServer::ProofOf(const NetworkAddress& peer, int64_t attempt) const {
    std::string text = secret;
    text.append(reinterpret_cast<const char*>(peer.Get()), peer.Size());
    text.append(reinterpret_cast<const char*>(&attempt), sizeof attempt);
    int64_t proof;
    std::memcpy(&proof, Marrowvale::Sha256(text).data(), sizeof proof);
    return proof;
}

void NetworkServer::SendControl(const NetworkAddress& peer, const ControlDatagram& control) {
    writer.Clear();
    control.Write(writer);
    socket->Send(peer, writer.Bytes(), Now());
}

void NetworkServer::Flush() {
    if (!socket) return;
    for (const auto& [id, connection] : connections) FlushSession(*connection);
    socket->Flush(Now());
}

void NetworkServer::FlushSession(Connection& connection) {
    connection.session.Flush(KcpSession::Moment(Now()), [&](std::span<const uint8_t> datagram) {
        socket->Send(connection.peer, datagram, Now());
    });
}

}  // namespace Net
