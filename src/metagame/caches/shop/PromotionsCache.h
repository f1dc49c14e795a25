/*
 * Declares the read-only view of the promotions that screens use, and the cache that implements
 * it. UpdateCache fills four optionals, one for each kind of promotion, and the queries combine
 * them with the clock on every call. A promotion can therefore start or end between two updates
 * without any change to the cache. What the player has seen is kept in lifetimeEvents under names
 * that contain the day, apart from the promotions themselves.
 */
#pragma once

#include <optional>

#include "metagame/caches/account/LifetimeEvents.h"
#include "metagame/caches/account/PlayerCache.h"
#include "metagame/caches/shop/IPlayerShopCacheReadonly.h"
#include "model/shop/Promotions.h"

namespace Metagame {

// The current promotions in the shop and for card upgrades. The HasSeen functions return whether the player has seen a
// promotion today.
class IPromotionsCacheReadonly : public ICacheDelegate<IPromotionsCacheReadonly> {
public:
    // Each of the next four functions returns an empty value if there is currently no promotion of its kind.
    virtual const std::optional<CurrencyPromotionInfo>& CurrencyPromotionData() const = 0;
    // A value here means only that the back-end sent a discount. It may not have started yet or
    // may already be over, so use IsShopDiscountPromotionActive before showing it.
    virtual const std::optional<ShopDiscountPromotionInfo>& ShopDiscountPromotionData() const = 0;
    virtual const std::optional<ShopGetMorePromotionInfo>& ShopGetMorePromotionData() const = 0;
    virtual const std::optional<LineupDiscountPromotionInfo>& LineupDiscountPromotionData() const = 0;

    // The currency promotion adds extra gems or coins to some packs.
    virtual bool IsCurrencyPromotionAvailable() const = 0;
    virtual bool IsCurrencyPromotionAvailableByPackId(const std::string& packId) const = 0;
    // True if the running promotion covers at least one of `packs`, for example to decide about a
    // whole section of the shop.
    virtual bool IsCurrencyPromotionAvailableByIds(const IPlayerShopCacheReadonly::Packs& packs) const = 0;
    virtual bool HasSeendCurrencyPromotion() const = 0;
    virtual void MarkSeenCurrencyPromotion() = 0;
    // Tells a screen which promotion to show on a pack and by how much it multiplies the reward.
    // isHardCurrency says that the pack contains gems, for which the first purchase has its own
    // state.
    virtual UIShopCurrencyPromotionInfo CreateShopCurrencyPromotionInfo(const std::string& packId,
                                                                        bool isHardCurrency) const = 0;

    // The shop discount makes some packs cheaper.
    virtual bool IsShopDiscountPromotionActive() const = 0;
    // Narrower than the function above: the discount must be running and also cover this type of
    // pack.
    virtual bool IsShopDiscountPromotionAvailable(PromotionPackType type) const = 0;
    // Since 0 stands for a missing discount, check for the promotion before using the result as a
    // price.
    virtual int32_t CalcCostByShopDiscount(int32_t price) const = 0;  // the reduced price, or 0 if there is no discount
    virtual std::string GetShopDiscountDescriptionKey() const = 0;
    virtual bool HasSeenShopDiscountPromotion() const = 0;
    virtual void MarkSeenShopDiscountPromotion() = 0;

    // The "get more" promotion multiplies the contents of some packs, without raising their price.
    virtual bool IsShopGetMorePromotionActive() const = 0;
    virtual bool IsShopGetMorePromotionAvailable(PromotionPackType type) const = 0;
    virtual bool HasSeenShopGetMorePromotion() const = 0;
    virtual void MarkSeenShopGetMorePromotion() = 0;

    // The lineup discount makes card upgrades cheaper.
    virtual bool IsLineupDiscountPromotionActive() const = 0;
    // Needs both a running discount and one that covers cards of this type.
    virtual bool IsLineupDiscountPromotionAvailableByType(ItemType type) const = 0;
    virtual int32_t CalcCostByLineupDiscount(int32_t price) const = 0;  // the reduced price, or 0 without a discount
    virtual bool HasSeendUpgradePromotion() const = 0;
    virtual void MarkSeenUpgradePromotion() = 0;
    // The next two functions ignore the type, because cards of all types share one badge.
    virtual bool HasSeenLineupBadgeByType(ItemType type) const = 0;
    virtual void MarkSeenLineupBadgeByType(ItemType type) = 0;
};

// Holds at most one promotion of each kind. Times are checked when a query is made, so observers
// aren't told when a promotion starts or ends by the clock alone.
class PromotionsCache : public MetagameCache<IPromotionsCacheReadonly> {
public:
    // `player` must outlive the cache.
    PromotionsCache(const PlayerCache& player, const CacheServices& services)
        : player(player), clock(services.Clock), lifetimeEvents(services.Preferences, player.GetPlayer()) {}

    // Updates the cache without notifying the observers. Does nothing if `data` is null.
    void UpdateCache(const boost::json::value& data) override;

    // These getters return references to the members, so the contents change with the next
    // UpdateCache. Copy a promotion that has to survive an update.
    const std::optional<CurrencyPromotionInfo>& CurrencyPromotionData() const override { return currencyPromotion; }
    const std::optional<ShopDiscountPromotionInfo>& ShopDiscountPromotionData() const override { return shopDiscount; }
    const std::optional<ShopGetMorePromotionInfo>& ShopGetMorePromotionData() const override { return shopGetMore; }
    const std::optional<LineupDiscountPromotionInfo>& LineupDiscountPromotionData() const override {
        return lineupDiscount;
    }

    bool IsCurrencyPromotionAvailable() const override { return IsRunning(currencyPromotion); }
    bool IsCurrencyPromotionAvailableByPackId(const std::string& packId) const override;
    bool IsCurrencyPromotionAvailableByIds(const IPlayerShopCacheReadonly::Packs& packs) const override;
    // The reader and the writer must use the same name, here and in the pairs below, or a mark
    // would never be found.
    bool HasSeendCurrencyPromotion() const override { return HasSeenToday("CurrencyPromotion_"); }
    void MarkSeenCurrencyPromotion() override { MarkSeenToday("CurrencyPromotion_"); }
    UIShopCurrencyPromotionInfo CreateShopCurrencyPromotionInfo(const std::string& packId,
                                                                bool isHardCurrency) const override;

    bool IsShopDiscountPromotionActive() const override { return IsRunning(shopDiscount); }
    bool IsShopDiscountPromotionAvailable(PromotionPackType type) const override {
        return IsRunning(shopDiscount, type);
    }
    int32_t CalcCostByShopDiscount(int32_t price) const override;
    // Depends only on a loaded discount, so the key is available outside the promotion's running
    // time too.
    std::string GetShopDiscountDescriptionKey() const override {
        return shopDiscount ? shopDiscount->DescriptionKey : "";
    }
    bool HasSeenShopDiscountPromotion() const override { return HasSeenToday("ShopDiscountPromotion_"); }
    void MarkSeenShopDiscountPromotion() override { MarkSeenToday("ShopDiscountPromotion_"); }

    bool IsShopGetMorePromotionActive() const override { return IsRunning(shopGetMore); }
    bool IsShopGetMorePromotionAvailable(PromotionPackType type) const override { return IsRunning(shopGetMore, type); }
    bool HasSeenShopGetMorePromotion() const override { return HasSeenToday("ShopGetMorePromotion_"); }
    void MarkSeenShopGetMorePromotion() override { MarkSeenToday("ShopGetMorePromotion_"); }

    bool IsLineupDiscountPromotionActive() const override { return IsRunning(lineupDiscount); }
    bool IsLineupDiscountPromotionAvailableByType(ItemType type) const override {
        return IsRunning(lineupDiscount, type);
    }
    int32_t CalcCostByLineupDiscount(int32_t price) const override;
    bool HasSeendUpgradePromotion() const override { return HasSeenToday("UpgradePromotion_"); }
    void MarkSeenUpgradePromotion() override { MarkSeenToday("UpgradePromotion_"); }
    // The badge has a name of its own, so seeing the badge doesn't mark the upgrade promotion as
    // seen, or the reverse.
    bool HasSeenLineupBadgeByType(ItemType) const override { return HasSeenToday("UpgradePromotionBadge_"); }
    void MarkSeenLineupBadgeByType(ItemType) override { MarkSeenToday("UpgradePromotionBadge_"); }

private:
    // Shared by all kinds of promotion; the type only needs an IsRunning that takes a date. An
    // empty optional counts as not running, and the short circuit keeps it from being
    // dereferenced.
    template <class Promotion>
    bool IsRunning(const std::optional<Promotion>& promotion) const {
        return promotion && promotion->IsRunning(clock.ToDateTime());
    }
    // `covered` is whatever the promotion's Covers accepts: a PromotionPackType for the shop
    // promotions, an ItemType for the lineup discount. The first check also ensures that the
    // optional has a value.
    template <class Promotion>
    bool IsRunning(const std::optional<Promotion>& promotion, auto covered) const {
        return IsRunning(promotion) && promotion->Covers(covered);
    }
    // The day is part of the name, so a mark from yesterday is simply not found today and nothing
    // has to be reset.
    bool HasSeenToday(const char* name) const {
        return lifetimeEvents.HasSeen(LifetimeEvents::DailyEventName(name, clock));
    }
    // Must build the name exactly as HasSeenToday does, from the same clock.
    void MarkSeenToday(const char* name) { lifetimeEvents.MarkSeen(LifetimeEvents::DailyEventName(name, clock)); }

    // Needed after construction to ask whether the player has already made a first gem purchase.
    const PlayerCache& player;
    // Held by reference, so the clock must outlive the cache.
    const Utils::IClockUtil& clock;
    LifetimeEvents lifetimeEvents;
    // All four are replaced together by UpdateCache. Empty means that the last non-null response
    // had no such promotion, or that none has arrived yet.
    std::optional<CurrencyPromotionInfo> currencyPromotion;
    std::optional<ShopDiscountPromotionInfo> shopDiscount;
    std::optional<LineupDiscountPromotionInfo> lineupDiscount;
    std::optional<ShopGetMorePromotionInfo> shopGetMore;
};

}  // namespace Metagame
