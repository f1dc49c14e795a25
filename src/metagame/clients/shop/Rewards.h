#pragma once

#include "metagame/caches/shop/PlayerShopCache.h"
#include "metagame/clients/ClientServices.h"

namespace Metagame {

class CacheCollection;
struct MetagamePrize;
struct PackRewardInfo;
struct PurchaseReward;

// Adds a reward to the caches. Returns the reward, and the outfits in it that the player didn't have yet.
PurchaseReward HandlePurchaseReward(CacheCollection& caches, const PackRewardInfo& reward);

// Adds the prize of an event to the caches.
void CollectMetagamePrize(CacheCollection& caches, const MetagamePrize& prize);

// Corrects the player's balance when the back-end has confirmed a payment. Returns what the player has actually paid.
// This can be more coins and fewer gems than shown, if the player had more coins than the caches knew.
PlayerShopCache::Payment SettlePayment(CacheCollection& caches, const PlayerShopCache::Payment& shown,
                                       const boost::json::object& payload);

// Returns the number of coins or gems that a player gets for a pack. If the currency promotion applies to the pack, its
// bonus is added to `amount`.
int32_t WithCurrencyPromotion(const CacheCollection& caches, const std::string& packId, int32_t amount);

}  // namespace Metagame
