#pragma once

#include "metagame/clients/BackendClient.h"
#include "model/shop/BuyInfo.h"
#include "model/shop/PackRewardInfo.h"

namespace Metagame {

struct PackPurchase {
    BuyInfo price;
    PackRewardInfo reward;
};

// Buys packs from the shop for coins and gems.
class PackClient final : public BackendClient {
public:
    explicit PackClient(Services services) : BackendClient(std::move(services)) {}

    // Applies the price and reward that the player has seen to the caches at once. On success, passes the actual price
    // and reward, after correcting the caches. seenAt is the time at which the player saw the price; the default is
    // now.
    void Buy(const std::string& packId, const PackPurchase& shown, Success<const PackPurchase&> success,
             Success<> failure = {}, std::optional<int64_t> seenAt = {}) const;
};

}  // namespace Metagame
