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

// One connection to a match server. Messages come in at the beginning of a frame, before its steps, and go out at its
// end. Any callback and any handler may disconnect, connect anew or destroy the client.
class NetworkClient : public Platform::Tracked {
public:
    explicit NetworkClient(Platform::Engine& engine);
    NetworkClient(const NetworkClient&) = delete;
    ~NetworkClient() override;

    Platform::Event<> onConnected;
    // Follows, inside the call where it is our own doing, every end of a connection and of an attempt to connect.
    Platform::Event<> onDisconnected;
    Platform::Event<TransportError, const std::string&> onError;
    // They stay over connections. A message that nobody takes is dropped.
    MessageHandlers<> handlers;

    // An attempt that is under way is forgotten without a word.
    void Connect(const std::string& host, uint16_t port);
    void Disconnect();
    bool IsConnected() const { return session != nullptr; }

    // Lost when there is no connection. Throws a WireError when the message cannot be written.
    void Send(const AnyMessage& message);
    // Seconds, smoothed; infinite as long as it is unknown.
    float RoundTrip() const;

private:
    // Beside a connection that has fallen silent.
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
    // Also while it has no socket, as on a device without any network.
    bool IsBusy() const { return request.attempt != 0; }

    Platform::Engine& engine;
    TransportSettings settings;

    // The host's addresses are looked up, then asked one after the other. Connected once there is a session.
    std::optional<Marrowvale::HostLookup> lookup;
    std::vector<NetworkAddress> addresses;
    NetworkAddress server;
    std::optional<DatagramSocket> socket;
    std::optional<Probe> probe;
    std::unique_ptr<KcpSession> session;
    ControlDatagram request{ControlDatagram::Connect};
    double giveUpAt = 0.0;
    double moveOnAt = 0.0;  // to the next address: each has its share of the time
    double askAgainAt = 0.0;
    bool isCongested = false;

    Platform::NetworkWriter writer;
    Platform::Subscription begin, end;
};

}  // namespace Net
