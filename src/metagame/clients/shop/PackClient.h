#pragma once

#include "metagame/clients/BackendClient.h"
#include "model/shop/BuyInfo.h"
#include "model/shop/PackRewardInfo.h"

namespace Metagame {

struct PackPurchase {
    BuyInfo price;
    PackRewardInfo reward;
};

// Buys packs of the shop for coins and gems.
class PackClient final : public BackendClient {
public:
    explicit PackClient(Services services) : BackendClient(std::move(services)) {}

    // The caches have at once what the player was shown, now unless another time is given. The success tells what the
    // back-end has taken and given, which they follow.
    void Buy(const std::string& packId, const PackPurchase& shown, Success<const PackPurchase&> success,
             Success<> failure = {}, std::optional<int64_t> seenAt = {}) const;
};

}  // namespace Metagame
