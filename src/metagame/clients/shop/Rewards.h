#pragma once

#include "metagame/caches/shop/PlayerShopCache.h"
#include "metagame/clients/ClientServices.h"

namespace Metagame {

class CacheCollection;
struct MetagamePrize;
struct PackRewardInfo;
struct PurchaseReward;

// Adds a reward to the caches. Returns it together with the outfits that are new to the player.
PurchaseReward HandlePurchaseReward(CacheCollection& caches, const PackRewardInfo& reward);

// Adds an event's prize to the caches.
void CollectMetagamePrize(CacheCollection& caches, const MetagamePrize& prize);

// Corrects the player's balance after a payment, and returns what the back-end has really taken. If the back-end
// already knew of coins that the caches didn't, it has taken more coins and fewer gems.
PlayerShopCache::Payment SettlePayment(CacheCollection& caches, const PlayerShopCache::Payment& shown,
                                       const boost::json::object& payload);

// Returns the amount including the bonus from the currency promotion, if this promotion covers the pack.
int32_t WithCurrencyPromotion(const CacheCollection& caches, const std::string& packId, int32_t amount);

}  // namespace Metagame
