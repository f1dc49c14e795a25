#include "screens/cards/StringOffers.h"

#include <algorithm>

#include "metagame/caches/CacheCollection.h"
#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "scene/art/ItemAssetsManager.h"

namespace Marrowvale {

using Metagame::ItemConfigCollection;

std::string StringOffers::GetRecommendedStringId(const std::string& ignored) const {
    const auto& shop = services.caches.PlayerShopCache;
    const int64_t coins = services.caches.PlayerCache.SoftCurrency();
    std::string best;
    int32_t bestPrice = 0;
    bool isBestOwned = false;
    for (const auto& string : services.caches.PlayerInventoryCache.GetStrings()) {
        const std::string& id = string->ItemId;
        const auto* pack = shop.GetConsumablePack(id);
        if (id == ItemConfigCollection::RookieStringId || id == ignored || !pack) continue;
        const int32_t price = pack->BuyInfo.SoftCurrency;
        const bool isOwned = string->CopiesOwned > 0;
        const bool isBetter = isOwned ? !isBestOwned || price > bestPrice : coins >= price && price >= bestPrice;
        if (!best.empty() && !isBetter) continue;
        best = id;
        bestPrice = price;
        isBestOwned = isOwned;
    }
    if (best.empty() && shop.HasConsumablePack(ItemConfigCollection::RookieStringId))
        return ItemConfigCollection::RookieStringId;
    return best;
}

std::vector<std::string> StringOffers::Listed() const {
    const auto& inventory = services.caches.PlayerInventoryCache;
    std::vector<std::string> listed;
    for (const auto* string : services.configs.ItemsConfig.GetAllItemsOfType(Metagame::ItemType::String)) {
        const bool isOffered = services.caches.PlayerShopCache.HasConsumablePack(string->Id());
        if (inventory.HasItem(string->Id()) && (isOffered || inventory.GetCopiesOwned(string->Id()) > 0)) {
            listed.push_back(string->Id());
        }
    }
    const auto& art = Metagame::ItemAssetsManager::Of(services.engine).assets;
    std::ranges::stable_sort(listed, {}, [&art](const std::string& id) { return art.GetStringOrderForPurchase(id); });
    return listed;
}

StringOffers::ViewData StringOffers::GetConsumableViewData(const std::string& itemId) const {
    const auto& inventory = services.caches.PlayerInventoryCache;
    const auto* pack = services.caches.PlayerShopCache.GetConsumablePack(itemId);
    const auto active = inventory.ActiveString();
    const auto& items = Metagame::ItemAssetsManager::Of(services.engine);
    return {.ItemId = itemId,
            .Name = items.GetItemName(itemId),
            .Image = items.GetItemSprite(itemId),
            .Quantity = inventory.GetCopiesOwned(itemId),
            .BuyPrice = pack ? pack->BuyInfo.SoftCurrency : 0,
            .BuyQuantity = pack ? pack->Reward.ItemReward().second : 0,
            .IsConsumable = services.configs.ItemsConfig.GetItemConfig(itemId).IsConsumable(),
            .IsEquipped = active && active->ItemId == itemId,
            .HasPack = pack != nullptr,
            .Attributes = services.attributes.GetConsumableRelevantAttributes(
                services.configs.ItemsConfig.GetItemConfig(itemId))};
}

int32_t StringOffers::PriceOf(const std::string& itemId) const {
    const auto* pack = services.caches.PlayerShopCache.GetConsumablePack(itemId);
    const int32_t price = pack ? pack->BuyInfo.SoftCurrency : 0;
    const auto& promotions = services.caches.PromotionsCache;
    return promotions.IsShopDiscountPromotionAvailable(Metagame::PromotionPackType::Consumables)
               ? promotions.CalcCostByShopDiscount(price)
               : price;
}

}  // namespace Marrowvale
