#pragma once

#include "metagame/clients/BackendClient.h"
#include "model/shop/BuyInfo.h"
#include "model/shop/PackRewardInfo.h"

namespace Metagame {

struct PackPurchase {
    BuyInfo price;
    PackRewardInfo reward;
};

// Buys packs in the shop for coins and gems.
class PackClient final : public BackendClient {
public:
    explicit PackClient(Services services) : BackendClient(std::move(services)) {}

    // Buys a pack. The caches change immediately, using the price and reward that the player has seen. They are
    // corrected when the reply arrives, and `success` gets the actual price and reward. `seenAt` is the time at which
    // the player saw the price, by default now.
    void Buy(const std::string& packId, const PackPurchase& shown, Success<const PackPurchase&> success,
             Success<> failure = {}, std::optional<int64_t> seenAt = {}) const;
};

}  // namespace Metagame
