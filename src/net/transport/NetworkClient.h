#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "core/net/HostLookup.h"
#include "net/transport/ControlDatagram.h"
#include "net/transport/DatagramSocket.h"
#include "net/transport/KcpSession.h"
#include "net/transport/KcpTransport.h"
#include "net/transport/MessageHandlers.h"
#include "net/transport/TransportError.h"

namespace Net {

// A connection to a match server. Received messages are handled at the beginning of a frame, before the steps of the
// match. Messages are sent at the end of a frame. Callbacks and handlers are allowed to disconnect, to connect again,
// and to destroy the client.
class NetworkClient : public Platform::Tracked {
public:
    explicit NetworkClient(Platform::Engine& engine);
    NetworkClient(const NetworkClient&) = delete;
    ~NetworkClient() override;

    Platform::Event<> onConnected;
    // Fired when a connection or an attempt to connect has ended. Disconnect fires this event before it returns.
    Platform::Event<> onDisconnected;
    Platform::Event<TransportError, const std::string&> onError;
    // The handlers for received messages. They are kept when the client connects again. Messages without a handler are
    // dropped.
    MessageHandlers<> handlers;

    // Starts to connect. Ends any earlier connection without firing an event.
    void Connect(const std::string& host, uint16_t port);
    void Disconnect();
    bool IsConnected() const { return session != nullptr; }

    // Sends a message, or drops it if there is no connection. Throws a WireError if the message can't be serialized.
    void Send(const AnyMessage& message);
    // Returns the average round-trip time in seconds, or infinity if it is unknown.
    float RoundTrip() const;

private:
    // A second socket, which checks whether the server can still be reached while the connection is silent.
    struct Probe {
        DatagramSocket socket;
        double askAgainAt = 0.0;
        std::optional<double> answeredAt = {};
    };

    void Receive();
    void Flush();
    void ContinueConnecting();
    void AskNextAddress();
    void CheckConnection();
    bool HasChangedNetwork(double silence);
    void TakeControl(const ControlDatagram& control);
    void TakeMessages();
    void SendControl(const ControlDatagram& control);
    void Fail(TransportError error, const std::string& text);
    void Reset();
    double Now() const { return engine.time.unscaledTime; }
    // Returns true if the client is connected or connecting. Don't check `socket` instead, because a connecting client
    // might have none, for example if the device has no network.
    bool IsBusy() const { return request.attempt != 0; }

    Platform::Engine& engine;
    TransportSettings settings;

    // To connect, the client looks up the addresses of the server, and tries one after another. When `session` is set,
    // the client is connected.
    std::optional<Marrowvale::HostLookup> lookup;
    std::vector<NetworkAddress> addresses;
    NetworkAddress server;
    std::optional<DatagramSocket> socket;
    std::optional<Probe> probe;
    std::unique_ptr<KcpSession> session;
    ControlDatagram request{ControlDatagram::Connect};
    double giveUpAt = 0.0;
    double moveOnAt = 0.0;  // when to try the next address; each address gets the same time
    double askAgainAt = 0.0;
    bool isCongested = false;

    Platform::NetworkWriter writer;
    Platform::Subscription begin, end;
};

}  // namespace Net
