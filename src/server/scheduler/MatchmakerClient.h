#pragma once

#include <functional>

#include "core/net/HttpClientUtil.h"

namespace Server {

// Registers a match server directly with a matchmaker. Used if there is no room scheduler.
class MatchmakerClient {
public:
    // The engine and the coroutines must outlive this object.
    MatchmakerClient(Platform::Engine& engine, Platform::CoroutineUtil& coroutines, std::string url)
        : url(std::move(url)), client(engine, coroutines) {}

    // `failure` receives the HTTP status.
    void RegisterIntoMatchmaker(const std::string& region, int32_t maxMatches, const std::string& host, uint16_t port,
                                std::function<void()> success, std::function<void(int32_t)> failure);

private:
    const std::string url;
    Utils::HttpClientUtil client;
};

}  // namespace Server
