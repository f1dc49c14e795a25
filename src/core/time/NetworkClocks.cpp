#include "core/time/NetworkClocks.h"

#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <ctime>
#include <thread>

#include "core/logging/Logger.h"
#include "core/net/Endpoint.h"
#include "core/net/HttpTransfer.h"
#include "core/net/NetworkAddress.h"

namespace Marrowvale::Ntp {

namespace {

constexpr size_t PacketLength = 48;
constexpr int PatienceMilliseconds = 10'000;

uint32_t ReadNumber(std::span<const uint8_t> bytes) {
    return static_cast<uint32_t>(bytes[0]) << 24 | bytes[1] << 16 | bytes[2] << 8 | bytes[3];
}

class Socket {
public:
    explicit Socket(const NetworkAddress& address)
        : descriptor(socket(address.Family(), SOCK_DGRAM | SOCK_CLOEXEC, 0)),
          isConnected(connect(descriptor, address.Get(), address.Size()) == 0) {}
    Socket(const Socket&) = delete;
    ~Socket() { close(descriptor); }

    const int descriptor;
    const bool isConnected;
};

}  // namespace

void NtpClock::Sync() {
    lastServer = (lastServer + 1) % servers.size();
    exchange = std::make_shared<Exchange>();
    // Use a separate thread, because a name lookup can't be interrupted. The thread shares ownership of `exchange`,
    // because this clock might be destroyed meanwhile.
    std::thread([server = servers[lastServer], current = exchange] { Run(server, *current); }).detach();
}

std::optional<TimeSpan> NtpClock::Offset() const {
    return exchange && exchange->isReady ? std::optional(exchange->offset) : std::nullopt;
}

void NtpClock::Run(const std::string& server, Exchange& exchange) {
    const auto [host, port] = Endpoint::Parse(server).value_or(Endpoint{server, 123});
    const auto addresses = NetworkAddress::Resolve(host, port, AF_INET);
    if (addresses.empty()) return Logger::LogWarning("The time server {Host} cannot be found", host);
    const Socket socket(addresses.front());
    uint8_t packet[PacketLength] = {0x23};  // a request by a client, in version 4 of NTP
    if (!socket.isConnected || send(socket.descriptor, packet, sizeof packet, 0) != sizeof packet) return;
    pollfd waiting{socket.descriptor, POLLIN, 0};
    if (poll(&waiting, 1, PatienceMilliseconds) != 1) return;
    const ssize_t length = recv(socket.descriptor, packet, sizeof packet, 0);
    const DateTime arrival = DeviceUtcNow();
    const auto time = ReadReply(std::span(packet).first(length > 0 ? static_cast<size_t>(length) : 0));
    if (!time) return;
    exchange.offset = *time - arrival;
    exchange.isReady = true;
}

std::optional<DateTime> NtpClock::ReadReply(std::span<const uint8_t> reply) {
    if (reply.size() < PacketLength) return std::nullopt;
    constexpr int ServerMode = 4, Unsynchronised = 3, LastStratum = 15;
    const int leap = reply[0] >> 6, mode = reply[0] & 7, stratum = reply[1];
    const uint32_t seconds = ReadNumber(reply.subspan(40)), fraction = ReadNumber(reply.subspan(44));
    if (mode != ServerMode || leap == Unsynchronised || stratum < 1 || stratum > LastStratum) return std::nullopt;
    if (seconds == 0 && fraction == 0) return std::nullopt;
    // The reply counts the seconds since 1900 in 32 bits, so its counter restarts at 0 in February 2036. Small numbers
    // therefore belong to the time after this restart.
    constexpr int64_t From1900To1970 = 2'208'988'800;
    const int64_t sinceTheEra = seconds + (seconds >> 31 ? 0 : int64_t{1} << 32);
    return FromMillis((sinceTheEra - From1900To1970) * 1000 + static_cast<int64_t>(uint64_t{fraction} * 1000 >> 32));
}

Platform::Task<> HTTPClock::Sync() {
    offset.reset();
    const HttpResponse response = co_await Fetch(engine, HttpRequest(url, "HEAD"));
    const DateTime arrival = DeviceUtcNow();
    const auto header = response.headers.find("date");
    if (header == response.headers.end() || header->second.empty()) co_return;
    if (const auto time = ReadDate(header->second)) {
        offset = *time - arrival;
    } else {
        Logger::LogError("[HTTPClock] Can't parse header {dateHeader}", header->second);
    }
}

std::optional<DateTime> HTTPClock::ReadDate(const std::string& header) {
    constexpr const char* Pattern = "%a, %d %b %Y %H:%M:%S GMT";
    std::tm utc{};
    const char* end = strptime(header.c_str(), Pattern, &utc);
    if (!end || *end) return std::nullopt;
    // strptime also accepts invalid dates. So format the result again, and check that this gives the same text.
    const std::time_t time = timegm(&utc);
    char again[64];
    std::strftime(again, sizeof again, Pattern, &utc);
    return header == again ? std::optional(FromEpoch(time)) : std::nullopt;
}

}  // namespace Marrowvale::Ntp
