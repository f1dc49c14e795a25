/*
 * Collects the packs of a racket string, works out what they cost and contain under current
 * promotions, and runs the purchase. The pack data holds base values, and PriceNow() and
 * QuantityNow() apply promotions at the moment of the call. PurchaseString() hands the price and
 * two callbacks to PayWithCoins(): one buys the pack and updates the popup, the other reports a
 * purchase that wasn't paid.
 */
#include "screens/shop/strings/StringPurchase.h"

#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "model/download/ConfigCollection.h"
#include "platform/math/Mathf.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/shop/wallet/Payments.h"

namespace Marrowvale {

bool UIShopConsumableInfo::IsRookie() const { return cellId == Metagame::ItemConfigCollection::RookieStringId; }

std::vector<UIShopConsumableInfo> GetConsumablesInfo(const ScreenServices& services, const std::string& stringId) {
    const auto& items = Metagame::ItemAssetsManager::Of(services.engine);
    std::vector<UIShopConsumableInfo> packs;
    for (const auto& [id, pack] : services.caches.PlayerShopCache.ShopConsumables()) {
        const auto [item, quantity] = pack.Reward.ItemReward();
        // The shop cache holds the packs of different strings together, so only those that reward
        // this one are kept. No match gives an empty list.
        if (item != stringId) continue;
        packs.push_back({.packId = pack.Id,
                         .cellId = stringId,
                         .cellTitle = items.GetItemName(stringId),
                         .cellImage = items.GetItemSprite(stringId),
                         .cellBackground = items.GetItemBackground(stringId),
                         .cellQuantity = quantity,
                         .cellPrice = pack.BuyInfo.SoftCurrency,
                         .cellRewardedQuantity = quantity});
    }
    return packs;
}

int32_t PriceNow(const ScreenServices& services, const UIShopConsumableInfo& pack) {
    const auto& promotions = services.caches.PromotionsCache;
    const bool isReduced = promotions.IsShopDiscountPromotionAvailable(Metagame::PromotionPackType::Consumables);
    return isReduced ? promotions.CalcCostByShopDiscount(pack.cellPrice) : pack.cellPrice;
}

int32_t QuantityNow(const ScreenServices& services, const UIShopConsumableInfo& pack) {
    const auto& promotions = services.caches.PromotionsCache;
    if (!promotions.IsShopGetMorePromotionAvailable(Metagame::PromotionPackType::Consumables))
        return pack.cellRewardedQuantity;
    // Fractions are dropped: 5 strings times 1.5 is 7.5, which gives 7.
    return Platform::Mathf::FloorToInt(promotions.ShopGetMorePromotionData()->Multiple *
                                       static_cast<float>(pack.cellRewardedQuantity));
}

void PurchaseString(UIViewControllerFactory& screens, IShopConsumableBuy& popup, const UIShopConsumableInfo& pack,
                    const std::string& location, const std::function<void()>& onBought) {
    const ScreenServices& services = screens.services;
    const auto buy = [&] {
        const auto& inventory = services.caches.PlayerInventoryCache;
        // Check whether the player already has this racket string before buying it, because the purchase changes the
        // inventory immediately.
        const bool isNew = inventory.GetCopiesOwned(pack.cellId) == 0;
        // The analytics callback keeps copies of the id and the location, so it doesn't depend on
        // the caller's pack. It takes the price from the client rather than from the pack, and
        // records it as a negative change in coins.
        services.clients.CreateMetagameShopClient()->BuyConsumableWithId(
            pack.packId, [&analytics = services.analytics, itemId = pack.cellId, location, isNew](
                             const std::string& suffix, int32_t price) {
                analytics.BuyConsumable(itemId, price, location, isNew);
                analytics.CoinsVariation(-price, "ConsumablePackOn" + location + suffix);
            });
        // The count is read again here, after the purchase, so the popup gets the new total.
        popup.UpdateInformation(pack.cellRewardedQuantity, inventory.GetCopiesOwned(pack.cellId),
                                services.configs.ItemsConfig.GetItemConfig(pack.cellId).IsConsumable());
        if (onBought) onBought();
    };
    const auto refuse = [&analytics = services.analytics, itemId = pack.cellId, location](const std::string& why,
                                                                                          const auto& missing) {
        // A failed purchase of gems isn't reported as a cancelled string purchase. Other reasons
        // are.
        if (why != NotPaid::FailedPurchaseGems) analytics.CancelBuyConsumable(itemId, missing.gemsCost, why, location);
    };
    // The price is worked out now rather than taken from the popup, so a promotion that has just
    // started or ended counts.
    PayWithCoins(screens, popup.GetViewController(), popup.GetCurrencyAnimator(),
                 {.cost = PriceNow(services, pack), .location = location, .pay = buy, .onNotPaid = refuse});
}

}  // namespace Marrowvale
