#pragma once

#include "metagame/caches/shop/PlayerShopCache.h"
#include "metagame/clients/ClientServices.h"

namespace Metagame {

class CacheCollection;
struct MetagamePrize;
struct PackRewardInfo;
struct PurchaseReward;

// Puts a reward into the caches. Tells which outfits are new.
PurchaseReward HandlePurchaseReward(CacheCollection& caches, const PackRewardInfo& reward);

// The same for what events hand out.
void CollectMetagamePrize(CacheCollection& caches, const MetagamePrize& prize);

// For a price in coins that the player has paid here already. What the back-end has taken counts: when coins of his
// were still on their way, he has paid with more of them, and with fewer gems.
PlayerShopCache::Payment SettlePayment(CacheCollection& caches, const PlayerShopCache::Payment& shown,
                                       const boost::json::object& payload);

// An amount with what the currency promotion adds to it, if it covers the pack.
int32_t WithCurrencyPromotion(const CacheCollection& caches, const std::string& packId, int32_t amount);

}  // namespace Metagame
