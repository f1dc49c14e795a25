#pragma once

#include <optional>

#include "core/time/DateTime.h"
#include "metagame/caches/MetagameCache.h"
#include "model/shop/PurchasePackData.h"

namespace Metagame {

// The shop's offers for this player, the rewarded videos that the player has watched, and the shop hints they have
// seen.
class IPlayerShopCacheReadonly : public ICacheDelegate<IPlayerShopCacheReadonly> {
public:
    using Packs = Utils::OrderedMap<std::string, PurchasePackData>;

    virtual const std::vector<PlayerStoreDeal>& ShopItems() const = 0;  // the current deals for cards
    std::optional<PlayerStoreDeal> FreeGift() const;
    virtual std::vector<PlayerStoreDeal> UnlockedShopItems() const = 0;  // only those for tours the player has unlocked
    std::optional<PlayerStoreDeal> GetStoreItem(const std::string& packId) const;
    bool HasPendingGift() const;

    virtual const Packs& ShopCoins() const = 0;
    virtual const Packs& ShopGems() const = 0;
    virtual const Packs& ShopSkins() const = 0;
    virtual const Packs& ShopConsumables() const = 0;
    virtual const Packs& GemsPromotions() const = 0;
    virtual const Packs& BullseyeTickets() const = 0;
    virtual const Packs& PassCardPacks() const = 0;

    // A pointer to a pack in this cache, or null if there is no such pack. It is valid until the cache is updated.
    using Pack = const PurchasePackData*;
    std::vector<Pack> GetConsumablePacks(const std::string& itemId) const;  // cheapest first
    Pack GetConsumablePack(const std::string& itemId) const;
    bool HasConsumablePack(const std::string& itemId) const { return GetConsumablePack(itemId) != nullptr; }
    Pack GetSkinPack(const std::string& skinId) const;
    // The next two functions return the id of the pack whose amount of coins or gems is closest to `value`.
    std::string GetCoinsPackIdClosestTo(int32_t value) const;
    std::string GetGemsPackIdClosestTo(int32_t value) const;

    // Returns all packs that cost real money.
    std::vector<Pack> IapPacks() const;
    std::string GetSku(const std::string& packId) const;  // empty if the pack isn't sold for real money
    Pack GetPackWithSku(const std::string& sku) const;
    // Returns the price as formatted by the platform's store, or `absent` if the store hasn't sent the price yet.
    virtual std::string GetIapPrice(const std::string& sku, const std::string& absent) const = 0;

    virtual double CoinsPerGem() const = 0;
    // Converts a number of coins to gems, at the exchange rate of the cheapest pack that contains at least as many
    // coins. Returns `coins` unchanged if there is no such pack.
    int32_t GetSoftCurrencyCost(int32_t coins) const;

    virtual Marrowvale::DateTime ExpirationDate() const = 0;  // when the deals for cards change
    virtual bool Expired() const = 0;
    virtual int64_t TimeLeft() const = 0;  // seconds until ExpirationDate
    virtual void SeenShop() = 0;
    virtual bool HasSeenShop() const = 0;  // whether the player has seen the current deals
    virtual int32_t ForceRefreshCount() const = 0;
    virtual int32_t ForceRefreshMax() const = 0;
    virtual int32_t PurchaseForceRefreshCost() const = 0;

    // Players can watch rewarded videos for coins (Soft) or gems (Hard). The number of videos of each kind is limited
    // per period. A period begins when the player watches its first video.
    enum class StoreAds { Soft, Hard };
    virtual int32_t StoreAdsCount(StoreAds kind) const = 0;
    virtual int64_t StoreAdsExpirationTime(StoreAds kind) = 0;
    virtual bool StoreAdsLimitReached(StoreAds kind) const = 0;
    virtual void IncrementStoreAdsCount(StoreAds kind) = 0;
    // Resets the number of watched videos if the period is over. Returns whether it was reset.
    virtual bool RefreshStoreAdsCountIfNeed(StoreAds kind) = 0;
    virtual void SpeedUpStoreAds() = 0;  // for debugging: both periods end 30 seconds from now

    int32_t StoreSoftAdsCount() const { return StoreAdsCount(StoreAds::Soft); }
    int64_t StoreSoftAdsExpirationTime() { return StoreAdsExpirationTime(StoreAds::Soft); }
    bool StoreSoftAdsLimitReached() const { return StoreAdsLimitReached(StoreAds::Soft); }
    void IncrementStoreSoftAdsCount() { IncrementStoreAdsCount(StoreAds::Soft); }
    bool RefreshStoreSoftAdsCountIfNeed() { return RefreshStoreAdsCountIfNeed(StoreAds::Soft); }
    int32_t StoreHardAdsCount() const { return StoreAdsCount(StoreAds::Hard); }
    int64_t StoreHardAdsExpirationTime() { return StoreAdsExpirationTime(StoreAds::Hard); }
    bool StoreHardAdsLimitReached() const { return StoreAdsLimitReached(StoreAds::Hard); }
    void IncrementStoreHardAdsCount() { IncrementStoreAdsCount(StoreAds::Hard); }
    bool RefreshStoreHardAdsCountIfNeed() { return RefreshStoreAdsCountIfNeed(StoreAds::Hard); }

    // The next functions count the rewarded videos that the player watches after lost matches. Their number per day is
    // limited.
    virtual int32_t LoseMatchAdsCount() = 0;
    virtual void IncrementLoseMatchAdsCount() = 0;
    virtual bool LoseMatchAdsLimitReached() = 0;
    virtual void DebugSkipLoseMatchAdsDay() = 0;

    virtual bool HasSeenSkin(const std::string& skinId) const = 0;
    virtual void MarkSeenSkin(const std::string& skinId) = 0;
    // The next four functions remember which of two shop hints the player has seen today. The next day, both hints
    // count as unseen again.
    virtual bool HasSeenFirstClickShop() const = 0;
    virtual void MarkSeenFirstClickShop() = 0;
    virtual bool HasSeenFirstPurchaseGem() const = 0;
    virtual void MarkSeenFirstPurchaseGem() = 0;
    // The next six functions remember which of three other shop hints the player has ever seen. Pass false to show a
    // hint again.
    virtual bool HasSeenClickFirstPurchaseGem() const = 0;
    virtual void MarkSeenClickFirstPurchaseGem(bool isActive) = 0;
    virtual bool HasSeenClickWatchGem() const = 0;
    virtual void MarkSeenClickWatchGem(bool isActive) = 0;
    virtual bool HasSeenClickWatchCoins() const = 0;
    virtual void MarkSeenClickWatchCoins(bool isActive) = 0;
};

}  // namespace Metagame
