#pragma once

#include "core/net/HttpClientUtil.h"
#include "metagame/clients/BackendClient.h"

namespace Gameplay {
struct ReplayInfo;
}

namespace Metagame {

// Fetches replays by their addresses, the latest that was asked for.
class ReplayClient final : public Utils::ICancelableClient {
public:
    ReplayClient(std::shared_ptr<ClientServices> services, Platform::CoroutineUtil& coroutines)
        : services(std::move(services)), http(this->services->engine, coroutines) {}

    // Known ones come at once. One that other configurations were played with than those of the hash fails.
    // Ignored for an address that is being fetched.
    void GetReplay(const std::string& url, const std::string& localHash, Success<const Gameplay::ReplayInfo&> success,
                   Success<const std::string&> fail);
    bool IsFetching(const std::string& url) const { return url == lastURLRequested; }
    void CancelRequest(int request) override;

private:
    const std::shared_ptr<ClientServices> services;
    Utils::HttpClientUtil http;
    std::string lastURLRequested;  // while it is under way
    int lastRequest = 0;
};

}  // namespace Metagame
