#include "net/transport/DatagramSocket.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstddef>
#include <cstring>
#include <filesystem>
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

// A buffer for the control message that comes with a datagram: the address of this machine that sends or receives it.
struct alignas(cmsghdr) OwnAddress {
    std::array<uint8_t, CMSG_SPACE(sizeof(in6_pktinfo))> bytes{};  // also large enough for the smaller in_pktinfo
};

// The position of the IPv4 address in an IPv6 address to which it's mapped.
constexpr size_t Ipv4Offset = 12;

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
    const bool hasIpv6 = std::filesystem::exists("/proc/net/if_inet6");  // can be turned off in the kernel
    if (address == "::" && !hasIpv6) return Listening("0.0.0.0", port, conditions);
    const auto own = NetworkAddress::Parse(address, port);
    if (!own) throw std::system_error(EINVAL, std::generic_category(), "cannot listen on \"" + address + "\"");
    DatagramSocket socket(own->Family(), conditions);
    // Report at which of this machine's addresses each datagram arrives.
    constexpr int No = 0, Yes = 1;
    if (own->Family() == AF_INET6) {
        setsockopt(socket.handle, IPPROTO_IPV6, IPV6_V6ONLY, &No, sizeof No);  // accept IPv4, too
        setsockopt(socket.handle, IPPROTO_IPV6, IPV6_RECVPKTINFO, &Yes, sizeof Yes);
    } else {
        setsockopt(socket.handle, IPPROTO_IP, IP_PKTINFO, &Yes, sizeof Yes);
    }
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
    iovec data{const_cast<uint8_t*>(bytes.data()), bytes.size()};
    msghdr message{.msg_iov = &data, .msg_iovlen = 1};
    OwnAddress from;
    if (!isConnected) {
        message.msg_name = const_cast<sockaddr*>(peer.Get());
        message.msg_namelen = peer.Size();
    }
    if (peer.receiver != NetworkAddress().receiver) {
        const bool isIpv4 = peer.Family() == AF_INET;
        const size_t size = isIpv4 ? sizeof(in_pktinfo) : sizeof(in6_pktinfo);
        message.msg_control = from.bytes.data();
        message.msg_controllen = CMSG_SPACE(size);
        cmsghdr* const header = CMSG_FIRSTHDR(&message);
        *header = {.cmsg_len = CMSG_LEN(size),
                   .cmsg_level = isIpv4 ? IPPROTO_IP : IPPROTO_IPV6,
                   .cmsg_type = isIpv4 ? IP_PKTINFO : IPV6_PKTINFO};
        if (isIpv4) {
            std::memcpy(CMSG_DATA(header) + offsetof(in_pktinfo, ipi_spec_dst), &peer.receiver[Ipv4Offset],
                        sizeof(in_addr));
        } else {
            std::ranges::copy(peer.receiver, CMSG_DATA(header));
        }
    }
    const ssize_t sent = sendmsg(handle, &message, 0);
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
    OwnAddress own;
    while (true) {
        iovec data{buffer.data(), buffer.size()};
        msghdr message{.msg_name = &address,
                       .msg_namelen = sizeof address,
                       .msg_iov = &data,
                       .msg_iovlen = 1,
                       .msg_control = own.bytes.data(),
                       .msg_controllen = own.bytes.size()};
        const ssize_t received = recvmsg(handle, &message, 0);
        if (received >= 0) {
            NetworkAddress peer(reinterpret_cast<const sockaddr*>(&address), message.msg_namelen);
            const cmsghdr* header = CMSG_FIRSTHDR(&message);
            if (header && header->cmsg_level == IPPROTO_IPV6) {
                std::memcpy(peer.receiver.data(), CMSG_DATA(header), peer.receiver.size());
            } else if (header) {
                // Map the address to IPv6. Read ipi_spec_dst, because ipi_addr can be a broadcast address, from which
                // nothing can be sent.
                peer.receiver[Ipv4Offset - 2] = peer.receiver[Ipv4Offset - 1] = 0xFF;
                std::memcpy(&peer.receiver[Ipv4Offset], CMSG_DATA(header) + offsetof(in_pktinfo, ipi_spec_dst),
                            sizeof(in_addr));
            }
            return Datagram{peer, std::span(buffer).first(static_cast<size_t>(received))};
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
