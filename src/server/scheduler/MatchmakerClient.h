#pragma once

#include <functional>

#include "core/net/HttpClientUtil.h"

namespace Server {

// Registers a server with a matchmaker directly, where there is no room scheduler.
class MatchmakerClient {
public:
    // What it is given must outlive it.
    MatchmakerClient(Platform::Engine& engine, Platform::CoroutineUtil& coroutines, std::string url)
        : url(std::move(url)), client(engine, coroutines) {}

    // A failure comes with the HTTP status.
    void RegisterIntoMatchmaker(const std::string& region, int32_t maxMatches, const std::string& host, uint16_t port,
                                std::function<void()> success, std::function<void(int32_t)> failure);

private:
    const std::string url;
    Utils::HttpClientUtil client;
};

}  // namespace Server
