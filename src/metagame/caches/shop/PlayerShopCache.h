#pragma once

#include <map>

#include "metagame/caches/account/LifetimeEvents.h"
#include "metagame/caches/account/PlayerCache.h"
#include "metagame/caches/shop/IPlayerShopCacheReadonly.h"

namespace Metagame {

class PlayerShopCache : public MetagameCache<IPlayerShopCacheReadonly> {
public:
    // `player` and `tours` must outlive the cache.
    PlayerShopCache(PlayerCache& player, const TourConfig& tours, CacheServices services);

    // Updates the cache without notifying the observers. Does nothing if `data` is null.
    void UpdateCache(const boost::json::value& data) override;
    void RefreshCache(const boost::json::value& data);
    // Replaces the numbers of watched videos with those from the back-end, which include videos watched on other
    // devices.
    void UpdateVideos(const boost::json::object& videos);
    void SetIapPrices(std::map<std::string, std::string> pricesBySku) { iapPrices = std::move(pricesBySku); }

    struct Payment {
        int32_t SoftCurrency, HardCurrency;
    };
    // Deducts a price from the player's balance immediately, without waiting for the back-end. If useGems is true, gems
    // pay for any missing coins. Callers must check with a PurchaseBroker first whether the player can pay. Returns the
    // coins and gems that were deducted.
    Payment Pay(int32_t softCurrency, int32_t hardCurrency, bool useGems);
    Payment Pay(const BuyInfo& price, bool useGems) { return Pay(price.SoftCurrency, price.HardCurrency, useGems); }
    void UpdateBoughtStoreItem(const std::string& packId);

    const std::vector<PlayerStoreDeal>& ShopItems() const override { return items; }
    std::vector<PlayerStoreDeal> UnlockedShopItems() const override;
    const Packs& ShopCoins() const override { return coins; }
    const Packs& ShopGems() const override { return gems; }
    const Packs& ShopSkins() const override { return skins; }
    const Packs& ShopConsumables() const override { return consumables; }
    const Packs& GemsPromotions() const override { return gemsPromotions; }
    const Packs& BullseyeTickets() const override { return bullseyeTickets; }
    const Packs& PassCardPacks() const override { return passCardPacks; }
    std::string GetIapPrice(const std::string& sku, const std::string& absent) const override;
    double CoinsPerGem() const override { return coinsPerGem; }

    Marrowvale::DateTime ExpirationDate() const override { return expirationDate; }
    bool Expired() const override { return Marrowvale::ToEpoch(expirationDate) < services.Clock.Now(); }
    int64_t TimeLeft() const override;
    void SeenShop() override;
    bool HasSeenShop() const override;
    int32_t ForceRefreshCount() const override { return forceRefreshCount; }
    int32_t ForceRefreshMax() const override { return forceRefreshMax; }
    int32_t PurchaseForceRefreshCost() const override { return purchaseForceRefreshCost; }

    int32_t StoreAdsCount(StoreAds kind) const override;
    int64_t StoreAdsExpirationTime(StoreAds kind) override;
    bool StoreAdsLimitReached(StoreAds kind) const override;
    void IncrementStoreAdsCount(StoreAds kind) override;
    bool RefreshStoreAdsCountIfNeed(StoreAds kind) override;
    void SpeedUpStoreAds() override;
    int32_t LoseMatchAdsCount() override;
    void IncrementLoseMatchAdsCount() override;
    bool LoseMatchAdsLimitReached() override;
    void DebugSkipLoseMatchAdsDay() override;

    bool HasSeenSkin(const std::string& skinId) const override;
    void MarkSeenSkin(const std::string& skinId) override;
    bool HasSeenFirstClickShop() const override;
    void MarkSeenFirstClickShop() override;
    bool HasSeenFirstPurchaseGem() const override;
    void MarkSeenFirstPurchaseGem() override;
    bool HasSeenClickFirstPurchaseGem() const override;
    void MarkSeenClickFirstPurchaseGem(bool isActive) override;
    bool HasSeenClickWatchGem() const override;
    void MarkSeenClickWatchGem(bool isActive) override;
    bool HasSeenClickWatchCoins() const override;
    void MarkSeenClickWatchCoins(bool isActive) override;

private:
    const Utils::StoreCurrencyAds& SettingsOf(StoreAds kind) const;

    PlayerCache& player;
    const TourConfig& tours;
    const CacheServices services;
    LifetimeEvents lifetimeEvents;

    std::vector<PlayerStoreDeal> items;
    Packs coins, gems, skins, consumables, gemsPromotions, bullseyeTickets, passCardPacks;
    std::map<std::string, std::string> iapPrices;
    double coinsPerGem = 0.0;
    Marrowvale::DateTime expirationDate;
    int32_t forceRefreshCount = 0, forceRefreshMax = 0, purchaseForceRefreshCost = 0;
};

}  // namespace Metagame
