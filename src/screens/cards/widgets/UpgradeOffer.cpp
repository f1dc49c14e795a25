#include "screens/cards/widgets/UpgradeOffer.h"

#include <algorithm>

#include "metagame/caches/CacheCollection.h"
#include "model/download/ConfigCollection.h"
#include "screens/ScreenServices.h"

namespace Marrowvale {

UpgradeOffer UpgradeOffer::Of(const ScreenServices& services, const std::string& itemId) {
    const auto& caches = services.caches;
    const auto& promotions = caches.PromotionsCache;
    const Metagame::ItemConfig& item = services.configs.ItemsConfig.GetItemConfig(itemId);
    const auto owned = caches.PlayerInventoryCache.GetPlayerItemInfo(itemId);
    UpgradeOffer offer;
    offer.price = item.MetagameInfo().GetMetagameItemUpgradeInfo(owned->Level).SoftCurrencyCost;
    offer.isReduced = promotions.IsLineupDiscountPromotionAvailableByType(item.Type());
    if (offer.isReduced) {
        offer.price = promotions.CalcCostByLineupDiscount(offer.price);
        offer.discount = promotions.LineupDiscountPromotionData()->Discount;
    }
    offer.hasCoins = caches.PlayerCache.SoftCurrency() >= offer.price;
    offer.copiesMissing = std::max(0, item.MetagameInfo().GetCopiesForNextLevel(owned->Level) - owned->CopiesOwned);
    return offer;
}

}  // namespace Marrowvale
