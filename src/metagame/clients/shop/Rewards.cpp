#include "metagame/clients/shop/Rewards.h"

#include "metagame/caches/CacheCollection.h"
#include "platform/math/Mathf.h"

namespace Metagame {

PurchaseReward HandlePurchaseReward(CacheCollection& caches, const PackRewardInfo& reward) {
    caches.PlayerCache.AddReward(reward);
    caches.BullseyeCache.AddTickets(reward.BullseyeTickets);
    return {reward, caches.PlayerInventoryCache.AddReward(reward)};
}

void CollectMetagamePrize(CacheCollection& caches, const MetagamePrize& prize) {
    caches.PlayerCache.UpdatePlayerWithMetagamePrize(prize);
    caches.PlayerInventoryCache.UpdateInventoryWithMetagamePrize(prize);
}

int32_t WithCurrencyPromotion(const CacheCollection& caches, const std::string& packId, int32_t amount) {
    if (!caches.PromotionsCache.IsCurrencyPromotionAvailableByPackId(packId)) return amount;
    const float multiplier = caches.PromotionsCache.CurrencyPromotionData()->RewardMultiplier;
    return amount + Platform::Mathf::RoundToInt(multiplier * static_cast<float>(amount));
}

}  // namespace Metagame
