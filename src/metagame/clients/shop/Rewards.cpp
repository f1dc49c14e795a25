#include "metagame/clients/shop/Rewards.h"

#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "platform/math/Mathf.h"

namespace Metagame {

// Adds the cards before the coins and gems, because AddReward throws if the client doesn't know one of the cards. The
// caller then downloads the new configuration files and adds the whole reward again, so coins and gems would otherwise
// count twice.
PurchaseReward HandlePurchaseReward(CacheCollection& caches, const PackRewardInfo& reward) {
    std::vector<std::string> newSkins = caches.PlayerInventoryCache.AddReward(reward);
    caches.PlayerCache.AddReward(reward);
    caches.BullseyeCache.AddTickets(reward.BullseyeTickets);
    return {reward, std::move(newSkins)};
}

void CollectMetagamePrize(CacheCollection& caches, const MetagamePrize& prize) {
    caches.PlayerInventoryCache.UpdateInventoryWithMetagamePrize(prize);
    caches.PlayerCache.UpdatePlayerWithMetagamePrize(prize);
}

PlayerShopCache::Payment SettlePayment(CacheCollection& caches, const PlayerShopCache::Payment& shown,
                                       const boost::json::object& payload) {
    if (!payload.contains("paid")) return shown;
    const auto paid = Utils::Get<BuyInfo>(payload, "paid");
    const PackRewardInfo difference{.HardCurrency = shown.HardCurrency - paid.HardCurrency,
                                    .SoftCurrency = shown.SoftCurrency - paid.SoftCurrency};
    if (difference.SoftCurrency != 0 || difference.HardCurrency != 0) caches.PlayerCache.AddReward(difference);
    return {paid.SoftCurrency, paid.HardCurrency};
}

int32_t WithCurrencyPromotion(const CacheCollection& caches, const std::string& packId, int32_t amount) {
    if (!caches.PromotionsCache.IsCurrencyPromotionAvailableByPackId(packId)) return amount;
    const float multiplier = caches.PromotionsCache.CurrencyPromotionData()->RewardMultiplier;
    return amount + Platform::Mathf::RoundToInt(multiplier * static_cast<float>(amount));
}

}  // namespace Metagame
