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

// A connection to a match server. Messages are received at the beginning of a frame, before its steps, and sent at its
// end. Callbacks and handlers may disconnect, reconnect or destroy the client.
class NetworkClient : public Platform::Tracked {
public:
    explicit NetworkClient(Platform::Engine& engine);
    NetworkClient(const NetworkClient&) = delete;
    ~NetworkClient() override;

    Platform::Event<> onConnected;
    // Fired whenever a connection or an attempt to connect has ended. Disconnect fires it before it returns.
    Platform::Event<> onDisconnected;
    Platform::Event<TransportError, const std::string&> onError;
    // Handlers are kept when the client reconnects. Messages without a handler are dropped.
    MessageHandlers<> handlers;

    // Silently ends any earlier connection or attempt.
    void Connect(const std::string& host, uint16_t port);
    void Disconnect();
    bool IsConnected() const { return session != nullptr; }

    // Drops the message if there is no connection. Throws a WireError if the message can't be serialized.
    void Send(const AnyMessage& message);
    // Returns the smoothed round-trip time in seconds, or infinity while it's unknown.
    float RoundTrip() const;

private:
    // A second socket that checks whether the server is reachable while the connection is silent.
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
    // Whether the client is connected or connecting. This can be true without a socket, for example on a device without
    // a network.
    bool IsBusy() const { return request.attempt != 0; }

    Platform::Engine& engine;
    TransportSettings settings;

    // Connecting looks up the addresses of the host, and tries one after another. The client is connected once it has a
    // session.
    std::optional<Marrowvale::HostLookup> lookup;
    std::vector<NetworkAddress> addresses;
    NetworkAddress server;
    std::optional<DatagramSocket> socket;
    std::optional<Probe> probe;
    std::unique_ptr<KcpSession> session;
    ControlDatagram request{ControlDatagram::Connect};
    double giveUpAt = 0.0;
    double moveOnAt = 0.0;  // time to try the next address; each gets an equal share
    double askAgainAt = 0.0;
    bool isCongested = false;

    Platform::NetworkWriter writer;
    Platform::Subscription begin, end;
};

}  // namespace Net
