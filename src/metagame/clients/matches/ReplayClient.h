#pragma once

#include "core/net/HttpClientUtil.h"
#include "metagame/clients/BackendClient.h"

namespace Gameplay {
struct ReplayInfo;
}

namespace Metagame {

// Downloads replays. A new download cancels the previous one.
class ReplayClient final : public Utils::ICancelableClient {
public:
    ReplayClient(std::shared_ptr<ClientServices> services, Platform::CoroutineUtil& coroutines)
        : services(std::move(services)), http(this->services->engine, coroutines) {}

    // Downloads a replay, or calls `success` immediately if the replay is cached. Fails if it was recorded by an
    // incompatible version of the game, or with configuration files that don't match localHash. Does nothing if this
    // replay is already being downloaded.
    void GetReplay(const std::string& url, const std::string& localHash, Success<const Gameplay::ReplayInfo&> success,
                   Success<const std::string&> fail);
    bool IsFetching(const std::string& url) const { return url == lastURLRequested; }
    void CancelRequest(int request) override;

private:
    const std::shared_ptr<ClientServices> services;
    Utils::HttpClientUtil http;
    std::string lastURLRequested;  // empty if there is no download
    int lastRequest = 0;
};

}  // namespace Metagame
