#include "net/transport/DatagramSocket.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <limits>
#include <system_error>
#include <utility>

namespace Net {

namespace {

constexpr int NoHandle = -1;
// The buffer size to request from the operating system, which might provide less. The buffer keeps datagrams that
// arrive while the main thread is busy.
constexpr int BufferSize = 4 * 1024 * 1024;

[[noreturn]] void Fail(const std::string& what) { throw std::system_error(errno, std::generic_category(), what); }

}  // namespace

DatagramSocket::DatagramSocket(int family, const LinkConditions& conditions)
    : handle(socket(family, SOCK_DGRAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0)) {
    if (handle == NoHandle) Fail("cannot open a socket");
    setsockopt(handle, SOL_SOCKET, SO_RCVBUF, &BufferSize, sizeof BufferSize);
    setsockopt(handle, SOL_SOCKET, SO_SNDBUF, &BufferSize, sizeof BufferSize);
    if (conditions.Any()) {
        outgoing.emplace(conditions);
        incoming.emplace(conditions);
    }
}

DatagramSocket::DatagramSocket(DatagramSocket&& other) noexcept
    : handle(std::exchange(other.handle, NoHandle)),
      isConnected(other.isConnected),
      outgoing(std::move(other.outgoing)),
      incoming(std::move(other.incoming)) {}

DatagramSocket::~DatagramSocket() {
    if (handle == NoHandle) return;
    Flush(std::numeric_limits<double>::infinity());  // sends the datagrams that are still being delayed
    close(handle);
}

DatagramSocket DatagramSocket::Listening(const std::string& address, uint16_t port, const LinkConditions& conditions) {
    const auto own = NetworkAddress::Parse(address, port);
    if (!own) throw std::system_error(EINVAL, std::generic_category(), "cannot listen on \"" + address + "\"");
    DatagramSocket socket(own->Family(), conditions);
    if (bind(socket.handle, own->Get(), own->Size()) != 0) Fail("cannot listen on " + own->Text());
    return socket;
}

DatagramSocket DatagramSocket::ConnectedTo(const NetworkAddress& peer, const LinkConditions& conditions) {
    DatagramSocket socket(peer.Family(), conditions);
    if (connect(socket.handle, peer.Get(), peer.Size()) != 0) Fail("cannot reach " + peer.Text());
    socket.isConnected = true;
    return socket;
}

uint16_t DatagramSocket::Port() const {
    sockaddr_storage address{};
    socklen_t size = sizeof address;
    getsockname(handle, reinterpret_cast<sockaddr*>(&address), &size);
    // This works for IPv6 addresses, too, because they have the port in the same place as IPv4 addresses.
    return ntohs(reinterpret_cast<const sockaddr_in*>(&address)->sin_port);
}

void DatagramSocket::Send(const NetworkAddress& peer, std::span<const uint8_t> bytes, double now) {
    if (outgoing) {
        outgoing->Enter(peer, bytes, now);
        Flush(now);
    } else {
        SendNow(peer, bytes);
    }
}

void DatagramSocket::Flush(double now) {
    if (!outgoing) return;
    while (const auto due = outgoing->Leave(now)) SendNow(due->peer, due->bytes);
}

void DatagramSocket::SendNow(const NetworkAddress& peer, std::span<const uint8_t> bytes) {
    const ssize_t sent = isConnected ? send(handle, bytes.data(), bytes.size(), 0)
                                     : sendto(handle, bytes.data(), bytes.size(), 0, peer.Get(), peer.Size());
    // Ignore all errors except ECONNREFUSED, as if the datagram had been lost in the network.
    if (sent < 0 && errno == ECONNREFUSED) refused = true;
}

std::optional<DatagramSocket::Datagram> DatagramSocket::Receive(double now) {
    if (!incoming) return ReceiveNow();
    while (const auto datagram = ReceiveNow()) incoming->Enter(datagram->peer, datagram->bytes, now);
    late = incoming->Leave(now);
    if (!late) return std::nullopt;
    return Datagram{late->peer, late->bytes};
}

std::optional<DatagramSocket::Datagram> DatagramSocket::ReceiveNow() {
    sockaddr_storage address{};
    while (true) {
        socklen_t size = sizeof address;
        const ssize_t received =
            recvfrom(handle, buffer.data(), buffer.size(), 0, reinterpret_cast<sockaddr*>(&address), &size);
        if (received >= 0) {
            return Datagram{{reinterpret_cast<const sockaddr*>(&address), size},
                            std::span(buffer).first(static_cast<size_t>(received))};
        }
        // ECONNREFUSED can belong to a datagram that was sent earlier. Continue, because received datagrams might be
        // waiting behind this error.
        if (errno == ECONNREFUSED) {
            refused = true;
        } else if (errno != EINTR) {
            return std::nullopt;
        }
    }
}

}  // namespace Net
