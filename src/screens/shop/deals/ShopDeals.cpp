#include "screens/shop/deals/ShopDeals.h"

#include <algorithm>
#include <tuple>

#include "core/logging/Logger.h"
#include "core/util/Localization.h"
#include "metagame/caches/CacheCollection.h"
#include "model/shop/CardRarityAssets.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/ScreenServices.h"
#include "stage/Stage.h"
#include "stage/ui/Ui.h"

namespace Marrowvale {

namespace {

using Metagame::PlayerStoreDeal;

void DescribeGift(const ScreenServices& services, const PlayerStoreDeal& deal, UIShopCardsInfo& info) {
    info.freeGift = info.owned = true;
    info.gems = deal.Reward.HardCurrency;
    info.coins = deal.Reward.SoftCurrency;
    if (deal.Reward.HasCurrency() || !deal.Reward.HasItems()) return;
    std::tie(info.itemId, info.giftQuantity) = deal.Reward.ItemReward();
    const auto& item = services.configs.ItemsConfig.GetItemConfig(info.itemId);
    const auto& art = Metagame::ItemAssetsManager::Of(services.engine);
    info.title = art.GetItemName(info.itemId);
    info.sprite = art.GetItemSprite(info.itemId);
    if (item.IsString()) return;
    const auto rarities = Platform::Stage::Of(services.engine)
                              ->assets.ReadData<Metagame::CardRarityAssetsCollection>("CardRarityAssets.json");
    const auto* look = rarities.GetCardRarityAsset(item.MetagameInfo().Rarity, info.giftQuantity);
    if (!look) return;
    info.title = services.texts.GetLocalizedString(look->nameKey);
    info.sprite = Platform::Ui::Of(services.engine).sprites.Load(look->sprite);
}

void DescribeCard(const ScreenServices& services, const PlayerStoreDeal& deal, UIShopCardsInfo& info) {
    info.itemId = deal.Reward.ItemReward().first;
    if (!services.configs.ItemsConfig.HasItem(info.itemId)) {
        Logger::LogError("Item id not found: {ItemId}", info.itemId);
        info.card.Name = "UNKNOWN";
        info.price = -1;
        return;
    }
    const auto& inventory = services.caches.PlayerInventoryCache;
    info.owned = inventory.HasItem(info.itemId);
    info.copiesOwned = info.owned ? inventory.GetCopiesOwned(info.itemId) : 0;
    const int32_t level = info.owned ? inventory.GetPlayerItemInfo(info.itemId)->Level : 0;
    info.copiesForUpgrade =
        services.configs.ItemsConfig.GetItemConfig(info.itemId).MetagameInfo().GetCopiesForNextLevel(level);
    info.card = ItemCardData::Of(services, {info.itemId, level});
    info.price = deal.ItemCost(info.owned);
}

}  // namespace

std::vector<UIShopCardsInfo> GetShopDeals(const ScreenServices& services) {
    const auto& tours = services.configs.TourConfig;
    const int32_t highest = services.caches.PlayerCache.HighestUnlockedTour(tours).TourNumber;
    std::vector<UIShopCardsInfo> deals;
    for (const PlayerStoreDeal& deal : services.caches.PlayerShopCache.ShopItems()) {
        UIShopCardsInfo& info = deals.emplace_back();
        info.packId = deal.PackId;
        info.cardsAvailableToPurchase = deal.PurchaseLimit - deal.PurchaseCount;
        info.purchaseLimitReached = !deal.IsAvailable();
        info.minTour = tours.GetTourById(deal.MinTour).TourNumber;
        info.isLocked = info.minTour > highest;
        deal.IsGift() ? DescribeGift(services, deal, info) : DescribeCard(services, deal, info);
    }
    std::ranges::stable_sort(deals, {}, [](const UIShopCardsInfo& deal) {
        if (deal.isLocked) return std::tuple(deal.minTour, 0, 0, std::string());
        return std::tuple(0, deal.price == 0 ? 0 : 1, static_cast<int>(deal.card.Rarity), deal.itemId);
    });
    return deals;
}

}  // namespace Marrowvale
