/*
 * Answers questions about the player's cards by combining the inventory with the card
 * configuration, and with shop prices when a racket string has to be replaced. The functions work
 * on the virtual accessors and change nothing themselves. Pointers to owned cards refer to the
 * inventory's own objects, not to copies.
 */
#include "metagame/caches/cards/IPlayerInventoryCacheReadonly.h"

#include <algorithm>
#include <limits>

#include "metagame/caches/shop/IPlayerShopCacheReadonly.h"

namespace Metagame {

// Doesn't return null for a missing card, so GetCopiesOwned can use the result directly.
// GetReplacementString recognizes such a card by its empty ItemId.
PlayerItem IPlayerInventoryCacheReadonly::GetPlayerItemInfo(const std::string& itemId) const {
    const PlayerItem* item = Inventory().Find(itemId);
    return item ? *item : std::make_shared<PlayerItemInfo>();
}

std::vector<PlayerItem> IPlayerInventoryCacheReadonly::GetStrings() const {
    std::vector<PlayerItem> strings;
    for (const auto& [id, item] : Inventory()) {
        if (IsString(*item)) strings.push_back(item);
    }
    return strings;
}

int32_t IPlayerInventoryCacheReadonly::StringsCount() const {
    int32_t count = 0;
    for (const PlayerItem& item : GetStrings()) count += item->CopiesOwned;
    return count;
}

PlayerItem IPlayerInventoryCacheReadonly::GetReplacementString(const IPlayerShopCacheReadonly& shop) const {
    const PlayerItem rookie = GetRookieString();
    if (!rookie->ItemId.empty() && !CannotConsume(*rookie)) return rookie;
    const auto price = [&](const PlayerItem& item) {
        const PurchasePackData* pack = shop.GetConsumablePack(item->ItemId);
        // A string without a shop pack ranks above all priced ones: among strings that cost 10 and
        // 25 and one that isn't sold, the last is chosen.
        return pack ? pack->BuyInfo.HardCurrency : std::numeric_limits<int32_t>::max();
    };
    std::vector<PlayerItem> strings = GetStrings();
    // GetStrings also returns strings that are used up.
    std::erase_if(strings, [](const PlayerItem& item) { return item->CopiesOwned < 1; });
    const auto dearest = std::ranges::max_element(strings, {}, price);
    return dearest == strings.end() ? nullptr : *dearest;
}

bool IPlayerInventoryCacheReadonly::IsUpgradeAvailable(const PlayerItemInfo& item, int64_t softCurrency) const {
    return ItemsConfig().GetItemConfig(item.ItemId).IsUpgradeAvailable(item.Level, softCurrency) &&
           GetCopiesMissing(item) == 0;
}

int32_t IPlayerInventoryCacheReadonly::GetCopiesMissing(const PlayerItemInfo& item) const {
    const ItemInfo& info = ItemsConfig().GetItemConfig(item.ItemId).MetagameInfo();
    // With 10 copies needed, owning 4 gives 6, and owning 12 gives 0 instead of -2.
    return std::max(0, info.GetCopiesForNextLevel(item.Level) - item.CopiesOwned);
}

// Checks each card against the full balance. With 100 coins and two possible upgrades for 80 each,
// the result is 2, although the player can pay for only one.
int32_t IPlayerInventoryCacheReadonly::GetUpgradesAvailable(int64_t softCurrency, std::optional<ItemType> type) const {
    return static_cast<int32_t>(std::ranges::count_if(Inventory(), [&](const auto& owned) {
        return (!type || ItemsConfig().GetItemConfig(owned.first).Type() == *type) &&
               IsUpgradeAvailable(*owned.second, softCurrency);
    }));
}

int32_t IPlayerInventoryCacheReadonly::GetNewCardsCount(std::optional<ItemType> type) const {
    return static_cast<int32_t>(std::ranges::count_if(Inventory(), [&](const auto& owned) {
        const ItemConfig& config = ItemsConfig().GetItemConfig(owned.first);
        // A used-up string stays in the inventory with 0 copies, and must not count as new.
        const bool isUsedUp = config.IsString() && owned.second->CopiesOwned == 0;
        return (!type || config.Type() == *type) && owned.second->IsNew && !isUsedUp;
    }));
}

}  // namespace Metagame
