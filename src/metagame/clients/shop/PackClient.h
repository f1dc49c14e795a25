#pragma once

#include "metagame/clients/BackendClient.h"
#include "model/shop/BuyInfo.h"
#include "model/shop/PackRewardInfo.h"

namespace Metagame {

struct PackPurchase {
    BuyInfo price;
    PackRewardInfo reward;
};

// Buys packs that are paid for with coins or gems.
class PackClient final : public BackendClient {
public:
    explicit PackClient(Services services) : BackendClient(std::move(services)) {}

    // Buys a pack. Immediately deducts the price that the player has seen, and adds the reward to the caches. When the
    // reply arrives, corrects both, and passes the actual price and reward to `success`. `seenAt` is the time at which
    // the player saw the price, by default now. The back-end applies the promotions of that time.
    void Buy(const std::string& packId, const PackPurchase& shown, Success<const PackPurchase&> success,
             Success<> failure = {}, std::optional<int64_t> seenAt = {}) const;
};

}  // namespace Metagame
