#pragma once

#include <memory>
#include <utility>

#include "net/client/IHealthcheckClient.h"
#include "net/metagame/IMetagameClient.h"

namespace Gameplay {

// Checks whether the back-end still responds, and disconnects if it doesn't.
class HealthcheckClient final : public IHealthcheckClient {
public:
    // `client` must outlive this object and the health checks that are still in flight.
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
    // Shared with the health checks that are in flight, because their responses can arrive after this object has been
    // destroyed.
    const std::shared_ptr<std::function<void()>> onHealthCheck = std::make_shared<std::function<void()>>();
};

}  // namespace Gameplay
