#pragma once

#include <atomic>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "core/time/DateTime.h"
#include "platform/loop/Task.h"

namespace Platform {
class Engine;
}

// Two sources of real time. Each tells by how much the device's clock was behind when the answer arrived.
namespace Marrowvale::Ntp {

// Asks a time server, the next one each time.
class NtpClock {
public:
    // Host, or host:port where it is not 123.
    explicit NtpClock(std::vector<std::string> servers) : servers(std::move(servers)) {}

    // The answer comes on a thread of its own; an earlier exchange counts no more.
    void Sync();
    // Nothing while there is no valid answer.
    std::optional<TimeSpan> Offset() const;

    // The time of a server's reply; nothing for one that is short, not from a server, or from one that does not know
    // the time itself.
    static std::optional<DateTime> ReadReply(std::span<const uint8_t> reply);

private:
    struct Exchange {
        TimeSpan offset{};
        std::atomic<bool> isReady = false;  // set after the offset
    };
    static void Run(const std::string& server, Exchange& exchange);

    std::vector<std::string> servers;
    size_t lastServer = 0;
    std::shared_ptr<Exchange> exchange;
};

// Reads the date that a web server sends with every answer.
class HTTPClock {
public:
    HTTPClock(Platform::Engine& engine, std::string url) : engine(engine), url(std::move(url)) {}

    Platform::Task<> Sync();
    std::optional<TimeSpan> Offset() const { return offset; }

    // Mon, 05 Jan 2026 10:00:00 GMT
    static std::optional<DateTime> ReadDate(const std::string& header);

private:
    Platform::Engine& engine;
    std::string url;
    std::optional<TimeSpan> offset;
};

}  // namespace Marrowvale::Ntp
