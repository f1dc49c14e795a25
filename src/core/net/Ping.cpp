#include "core/net/Ping.h"

#include <netinet/in.h>
#include <netinet/ip_icmp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <cstring>
#include <memory>
#include <random>
#include <thread>

#include "core/net/NetworkAddress.h"
#include "core/tasks/MainThreadDispatcher.h"
#include "platform/loop/TaskSource.h"

namespace Utils {

namespace {

using Clock = std::chrono::steady_clock;
constexpr std::chrono::milliseconds Patience{2000};

struct Echo {
    icmphdr header{};
    uint64_t token = std::random_device()();  // a random number by which the reply is recognised

    Echo() {
        header.type = ICMP_ECHO;
        uint16_t words[sizeof(Echo) / 2];
        std::memcpy(words, this, sizeof(Echo));
        uint32_t sum = 0;
        for (const uint16_t word : words) sum += word;
        sum = (sum >> 16) + (sum & 0xFFFF);
        header.checksum = static_cast<uint16_t>(~(sum + (sum >> 16)));
    }
};

// Returns true if the received bytes are the reply to the ping with this token. Compares only the end of the bytes,
// because some sockets also return the IP header.
bool IsAnswer(const uint8_t* bytes, size_t length, uint64_t token) {
    if (length < sizeof(Echo)) return false;
    const uint8_t* end = bytes + length - sizeof(Echo);
    return *end == ICMP_ECHOREPLY && std::memcmp(end + offsetof(Echo, token), &token, sizeof token) == 0;
}

// Measures how long it takes to open a TCP connection. This replaces a ping if the user isn't allowed to send pings. A
// refused connection counts, too, because the host has answered.
std::optional<double> MeasureConnection(const std::string& host) {
    constexpr uint16_t Port = 443;
    const auto addresses = Marrowvale::NetworkAddress::Resolve(host, Port, AF_INET);
    if (addresses.empty()) return std::nullopt;
    int socket = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
    if (socket < 0) return std::nullopt;
    const std::unique_ptr<int, void (*)(int*)> closing(&socket, [](int* opened) { close(*opened); });
    const auto start = Clock::now();
    int error = connect(socket, addresses.front().Get(), addresses.front().Size()) == 0 ? 0 : errno;
    if (error == EINPROGRESS) {
        pollfd waiting{socket, POLLOUT, 0};
        if (poll(&waiting, 1, static_cast<int>(Patience.count())) != 1) return std::nullopt;
        socklen_t size = sizeof error;
        getsockopt(socket, SOL_SOCKET, SO_ERROR, &error, &size);
    }
    if (error != 0 && error != ECONNREFUSED) return std::nullopt;
    return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

std::optional<double> Measure(const std::string& host) {
    const auto addresses = Marrowvale::NetworkAddress::Resolve(host, 0, AF_INET);
    if (addresses.empty()) return std::nullopt;
    // Try a datagram socket first, because some systems let every user send pings through it. A raw socket needs
    // administrator rights.
    int socket = ::socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, IPPROTO_ICMP);
    if (socket < 0) socket = ::socket(AF_INET, SOCK_RAW | SOCK_CLOEXEC, IPPROTO_ICMP);
    if (socket < 0) return MeasureConnection(host);  // this user can't send pings
    const std::unique_ptr<int, void (*)(int*)> closing(&socket, [](int* opened) { close(*opened); });

    const Echo echo;
    const auto start = Clock::now();
    if (sendto(socket, &echo, sizeof echo, 0, addresses.front().Get(), addresses.front().Size()) != sizeof echo)
        return std::nullopt;
    while (true) {
        const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(start + Patience - Clock::now());
        pollfd waiting{socket, POLLIN, 0};
        if (left.count() <= 0 || poll(&waiting, 1, static_cast<int>(left.count())) != 1) return std::nullopt;
        uint8_t answer[256];
        const ssize_t length = recv(socket, answer, sizeof answer, 0);
        if (length > 0 && IsAnswer(answer, static_cast<size_t>(length), echo.token)) {
            return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
        }
    }
}

}  // namespace

Platform::Task<std::optional<double>> Ping(Platform::Engine& engine, std::string host) {
    Platform::TaskSource<std::optional<double>> result;
    // Use a separate thread, because a name lookup can't be interrupted.
    std::thread([host = std::move(host), result, dispatcher = Marrowvale::MainThreadDispatcher::Of(engine)]() mutable {
        dispatcher.Dispatch([result, time = Measure(host)]() mutable { result.SetResult(time); });
    }).detach();
    return result.Wait();
}

}  // namespace Utils
