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

// Two clocks that get the real time from the network. Both return an offset: the real time minus the time of the
// device's clock.
namespace Marrowvale::Ntp {

// Asks a time server for the time, using NTP. Each call of Sync asks the next server of the list.
class NtpClock {
public:
    // Each server is a host name, or host:port if its port isn't 123.
    explicit NtpClock(std::vector<std::string> servers) : servers(std::move(servers)) {}

    // Sends a request on a separate thread. From now on, answers to earlier requests are ignored.
    void Sync();
    // Returns the real time minus the device's time, or nothing until a server has sent a valid answer.
    std::optional<TimeSpan> Offset() const;

    // Returns the time in a server's reply. Returns nothing if the reply is too short or isn't from a server, or if the
    // server doesn't know the time.
    static std::optional<DateTime> ReadReply(std::span<const uint8_t> reply);

private:
    struct Exchange {
        TimeSpan offset{};
        std::atomic<bool> isReady = false;  // set last, so `offset` can be read once this is true
    };
    static void Run(const std::string& server, Exchange& exchange);

    std::vector<std::string> servers;
    size_t lastServer = 0;
    std::shared_ptr<Exchange> exchange;
};

// Gets the time from the date header in a web server's response.
class HTTPClock {
public:
    HTTPClock(Platform::Engine& engine, std::string url) : engine(engine), url(std::move(url)) {}

    Platform::Task<> Sync();
    std::optional<TimeSpan> Offset() const { return offset; }

    // Parses a date such as "Mon, 05 Jan 2026 10:00:00 GMT". Returns nothing if the format is different.
    static std::optional<DateTime> ReadDate(const std::string& header);

private:
    Platform::Engine& engine;
    std::string url;
    std::optional<TimeSpan> offset;
};

}  // namespace Marrowvale::Ntp
