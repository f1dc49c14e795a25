#include "net/transport/NetworkClient.h"

#include <cstring>
#include <system_error>

#include "core/logging/ExceptionReports.h"
#include "core/security/Digest.h"

namespace Net {

namespace {

constexpr double AskAgain = 0.25;  // seconds until a request to connect is repeated
// The timeout in seconds for looking up the server's address. It is long enough for a second name server, which the
// operating system asks after 5 seconds. It is shorter than the 10 seconds that a match waits for its players.
constexpr double LookupTimeout = 8.0;
// After this many seconds without data, datagrams are probably being lost, because a working connection is never silent
// for that long.
constexpr double SuspiciousSilence = 2.0;
constexpr double ProbeAgain = 0.5;
// After the server has replied to the probe, the connection has this many seconds to recover.
constexpr double ComeBack = 1.5;

}  // namespace

NetworkClient::NetworkClient(Platform::Engine& engine)
    : engine(engine),
      begin(engine.onBegin.Add([this, &engine] { engine.Guard([this] { Receive(); }); })),
      end(engine.onRender.Add([this] { Flush(); })) {}

NetworkClient::~NetworkClient() { Reset(); }

void NetworkClient::Connect(const std::string& host, uint16_t port) {
    Reset();
    settings = KcpTransport::SettingsOf(engine);
    const std::string random = Marrowvale::RandomBytes(sizeof request.attempt);
    std::memcpy(&request.attempt, random.data(), sizeof request.attempt);
    giveUpAt = Now() + LookupTimeout;
    lookup.emplace(host, port);
}

void NetworkClient::Disconnect() {
    const bool wasBusy = IsBusy();
    Reset();
    if (wasBusy) onDisconnected();
}

void NetworkClient::Reset() {
    if (session) {
        Flush();  // tries to send the last messages
        const ControlDatagram close{ControlDatagram::Close, 0, 0, session->Conversation()};
        for (int i = 0; i < ControlDatagram::CloseCopies; ++i) SendControl(close);
    }
    session = nullptr;
    probe.reset();
    socket.reset();
    lookup.reset();
    addresses.clear();
    request = {ControlDatagram::Connect};
    isCongested = false;
}

void NetworkClient::Fail(TransportError error, const std::string& text) {
    const Platform::Ref<NetworkClient> self(this);
    const int64_t failed = request.attempt;
    onError(error, text);
    // Don't disconnect if the callback has already disconnected or connected again.
    if (self && request.attempt == failed) Disconnect();
}

void NetworkClient::Send(const AnyMessage& message) {
    if (!session) return;
    WriteMessage(writer, message);
    if (!session->Send(writer.Bytes())) isCongested = true;
}

float NetworkClient::RoundTrip() const {
    return session ? session->RoundTrip() : std::numeric_limits<float>::infinity();
}

void NetworkClient::Receive() {
    const Platform::Ref<NetworkClient> self(this);
    if (lookup) ContinueConnecting();
    while (self && socket) {
        const auto datagram = socket->Receive(Now());
        if (!datagram) return CheckConnection();
        if (const auto control = ControlDatagram::Read(datagram->bytes)) {
            TakeControl(*control);
        } else if (session && session->Receive(datagram->bytes, KcpSession::Moment(Now()))) {
            TakeMessages();
        } else if (session) {
            Fail(TransportError::InvalidReceive, "Received invalid data from the server");
        }
    }
}

void NetworkClient::ContinueConnecting() {
    if (!lookup->IsDone()) {
        if (Now() >= giveUpAt) Fail(TransportError::DnsResolve, "Looking up the host's address timed out");
        return;
    }
    addresses = lookup->Addresses();
    if (addresses.empty()) return Fail(TransportError::DnsResolve, "Found no address for this host");
    lookup.reset();
    giveUpAt = Now() + settings.connectTimeout;
    AskNextAddress();
}

void NetworkClient::AskNextAddress() {
    server = addresses.front();
    moveOnAt = Now() + (giveUpAt - Now()) / static_cast<double>(addresses.size());
    addresses.erase(addresses.begin());
    try {
        socket.emplace(DatagramSocket::ConnectedTo(server, settings.conditions));
        askAgainAt = Now();
    } catch (const std::system_error& error) {
        if (addresses.empty()) return Fail(TransportError::Unexpected, error.what());
        AskNextAddress();
    }
}

void NetworkClient::CheckConnection() {
    if (session) {
        if (socket->IsRefused())
            return Fail(TransportError::ConnectionClosed, "The server no longer listens on its port");
        if (isCongested) return Fail(TransportError::Congestion, "Too many messages to the server are unacknowledged");
        const double silence = session->SilentFor(KcpSession::Moment(Now())) / 1000.0;
        if (silence > settings.silenceTimeout)
            return Fail(TransportError::Timeout, "The server has stopped responding");
        if (HasChangedNetwork(silence)) Fail(TransportError::Timeout, "The device has changed its network");
        return;
    }
    if (socket->IsRefused()) {
        if (addresses.empty()) return Fail(TransportError::Refused, "No server is listening there");
        return AskNextAddress();
    }
    if (Now() >= moveOnAt) {
        if (addresses.empty()) return Fail(TransportError::Timeout, "The server did not respond");
        return AskNextAddress();
    }
    if (Now() < askAgainAt) return;
    askAgainAt = Now() + AskAgain;
    SendControl(request);
}

// Detects that the device has switched to another network, where the old socket receives nothing. While the connection
// is silent, this asks the server for a reply through a second socket. If the server replies but the connection stays
// silent, the client must connect again.
bool NetworkClient::HasChangedNetwork(double silence) {
    if (silence < SuspiciousSilence) {
        probe.reset();
        return false;
    }
    if (!probe) probe.emplace(DatagramSocket::Roaming(server.Family(), KcpTransport::SettingsOf(engine).conditions));
    while (const auto datagram = probe->socket.Receive(Now())) {
        const auto control = ControlDatagram::Read(datagram->bytes);
        const bool isAnswer = datagram->peer == server && control && control->kind == ControlDatagram::Close &&
                              control->conversation == session->Conversation();
        if (isAnswer && !probe->answeredAt) probe->answeredAt = Now();
    }
    if (probe->answeredAt) return Now() - *probe->answeredAt > ComeBack;
    if (Now() >= probe->askAgainAt) {
        probe->askAgainAt = Now() + ProbeAgain;
        writer.Clear();
        writer.WriteUInt32(session->Conversation());
        while (writer.Bytes().size() < KcpSession::HeaderSize) writer.WriteByte(0);
        probe->socket.Send(server, writer.Bytes(), Now());
    }
    return false;
}

void NetworkClient::TakeControl(const ControlDatagram& control) {
    if (control.kind == ControlDatagram::Close) {
        if (session && session->Conversation() == control.conversation) Disconnect();
        return;
    }
    if (session || control.attempt != request.attempt) return;
    if (control.kind == ControlDatagram::Prove) {
        request.proof = control.proof;
        SendControl(request);
    } else if (control.kind == ControlDatagram::Accept && control.conversation != 0) {
        session = std::make_unique<KcpSession>(control.conversation, KcpSession::Moment(Now()));
        onConnected();
    }
}

void NetworkClient::TakeMessages() {
    const Platform::Ref<NetworkClient> self(this);
    const KcpSession* const current = session.get();
    while (self && session.get() == current) {
        const auto message = session->TakeMessage();
        if (!message) return;
        try {
            handlers.Read(*message);
        } catch (const std::exception& error) {
            Marrowvale::LogException(error, "Could not handle a message from the match server");
            if (self && session.get() == current) Fail(TransportError::InvalidReceive, error.what());
        }
    }
}

void NetworkClient::SendControl(const ControlDatagram& control) {
    writer.Clear();
    control.Write(writer);
    socket->Send({}, writer.Bytes(), Now());
}

void NetworkClient::Flush() {
    if (!socket) return;
    if (session) {
        session->Flush(KcpSession::Moment(Now()),
                       [this](std::span<const uint8_t> datagram) { socket->Send({}, datagram, Now()); });
    }
    socket->Flush(Now());
}

}  // namespace Net
