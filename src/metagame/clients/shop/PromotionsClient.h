#pragma once

#include "metagame/clients/BackendClient.h"

namespace Metagame {

class PromotionsClient final : public BackendClient {
public:
    explicit PromotionsClient(Services services) : BackendClient(std::move(services)) {}

    // Loads the promotions during the login, before the caches exist.
    void GetPromotions(const std::string& accessToken, Success<const boost::json::object&> success, Failure failure);
    // Reloads the promotions and updates the caches. Promotions change at midnight.
    void Refresh();
};

}  // namespace Metagame
