#pragma once

#include <memory>
#include <utility>

#include "net/client/IHealthcheckClient.h"
#include "net/metagame/IMetagameClient.h"

namespace Gameplay {

// Asks the back-end whether it still answers, and drops the connection when it says no.
class HealthcheckClient final : public IHealthcheckClient {
public:
    // The connection must outlive its requests.
    explicit HealthcheckClient(IMetagameClient& client) : client(client) {}

    void OnHealthCheck(std::function<void()> response) override { *onHealthCheck = std::move(response); }
    void SendHealthCheck() override {
        client.HealthCheck(
            [respond = onHealthCheck](const boost::json::object&) {
                if (*respond) (*respond)();
            },
            [&client = client](const std::string&, const std::string&, const boost::json::object&) {
                if (client.IsConnected()) client.ForceDisconnect();
            });
    }

private:
    IMetagameClient& client;
    // Shared with the requests, whose answers may come when this is gone.
    const std::shared_ptr<std::function<void()>> onHealthCheck = std::make_shared<std::function<void()>>();
};

}  // namespace Gameplay
