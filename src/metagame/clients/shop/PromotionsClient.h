#pragma once

#include "metagame/clients/BackendClient.h"

namespace Metagame {

class PromotionsClient final : public BackendClient {
public:
    explicit PromotionsClient(Services services) : BackendClient(std::move(services)) {}

    // For the loader, before there are caches.
    void GetPromotions(const std::string& accessToken, Success<const boost::json::object&> success, Failure failure);
    // They change at midnight.
    void Refresh();
};

}  // namespace Metagame
