#pragma once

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

// An amount with what the currency promotion adds to it, if it covers the pack.
int32_t WithCurrencyPromotion(const CacheCollection& caches, const std::string& packId, int32_t amount);

}  // namespace Metagame
