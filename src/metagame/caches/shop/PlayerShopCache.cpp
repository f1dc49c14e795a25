/*
 * Keeps the shop's current offers in memory and counts the videos that the player has watched for
 * rewards. UpdateCache replaces packs, deals and refresh settings with those of a back-end
 * response, and RefreshCache also tells the observers. Video counts and seen marks aren't members:
 * they go through lifetimeEvents, where both the back-end's numbers and local increments end up
 * under the same names. A count of store videos belongs to a time window that opens with the first
 * video, while the count for lost matches belongs to a day. Neither has a timer; the methods
 * compare the clock when they are called.
 */
#include "metagame/caches/shop/PlayerShopCache.h"

#include <algorithm>

#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"
#include "model/text/MetagameUtil.h"

namespace Metagame {

using boost::json::object;
using Utils::GetWithDefault;

namespace {

// These names identify the stored entries, so renaming one makes the cache lose sight of whatever
// was recorded under the old name.
constexpr const char* LastSeenShop = "LastSeenShop";
constexpr const char* LoseMatchAdsCountKey = "LoseMatchAdsCount";
constexpr const char* LoseMatchAdsDate = "LoseMatchAdsDate";
constexpr const char* SeenSkin = "SeenSkin_";
constexpr const char* SeenFirstClickShop = "SeenFirstClickShop";
constexpr const char* SeenFirstPurchaseGem = "SeenFirstPurchaseGem_";
constexpr const char* SeenClickFirstPurchaseGemHint = "SeenClickFirstPurchaseGemHint";
constexpr const char* SeenClickWatchGem = "SeenClickWatchGem";
constexpr const char* SeenClickWatchCoins = "SeenClickWatchCoins";

using StoreAds = IPlayerShopCacheReadonly::StoreAds;
constexpr const char* CountKeyOf(StoreAds kind) {
    return kind == StoreAds::Soft ? "StoreSoftAdsCount" : "StoreHardAdsCount";
}
constexpr const char* ExpirationKeyOf(StoreAds kind) {
    return kind == StoreAds::Soft ? "StoreSoftAdsExpirationTime" : "StoreHardAdsExpirationTime";
}

// Refills `packs` from the array under `key`, indexed by pack id. Clearing first drops packs that
// the back-end no longer offers.
void ReadPacks(const object& json, const char* key, IPlayerShopCacheReadonly::Packs& packs) {
    packs.clear();
    for (PurchasePackData& pack : Utils::GetObjects(json, key, [](const object& entry) {
             return PurchasePackData::FromJson(Utils::Get<object>(entry, "packInfo"));
         })) {
        // A second pack with the same id would silently replace the first, so the response is
        // rejected instead.
        if (packs.contains(pack.Id)) throw Platform::DataError(std::string(key) + ": duplicate pack " + pack.Id);
        // The id is still intact when it serves as the key, because std::move is only a cast and
        // the assignment that empties `pack` runs last.
        packs[pack.Id] = std::move(pack);
    }
}

// Returns the fewest coins that any pack gives per gem. With 1000 coins for 10 gems and 5000 coins
// for 40 gems, the rates are 100 and 125, so the result is 100.
double LowestRate(const IPlayerShopCacheReadonly::Packs& coins) {
    if (coins.empty()) throw Platform::DataError("goldPerGem and goldPacks are both missing");
    const auto rate = [](const auto& entry) {
        return double(entry.second.Reward.SoftCurrency) / double(entry.second.BuyInfo.HardCurrency);
    };
    return rate(*std::ranges::min_element(coins, {}, rate));
}

}  // namespace

PlayerShopCache::PlayerShopCache(PlayerCache& player, const TourConfig& tours, CacheServices services)
    : player(player), tours(tours), services(services), lifetimeEvents(services.Preferences, player.GetPlayer()) {}

void PlayerShopCache::UpdateCache(const boost::json::value& data) {
    if (data.is_null()) return;
    const object& json = Utils::Convert<object>(data);
    items = Utils::GetObjects(json, "itemPacks", PlayerStoreDeal::FromJson);
    // Orders the deals by ascending PriceDelta. The stable sort leaves deals with equal values in
    // the order in which the back-end sent them.
    std::ranges::stable_sort(items, {}, &PlayerStoreDeal::PriceDelta);
    ReadPacks(json, "goldPacks", coins);
    ReadPacks(json, "gemPacks", gems);
    ReadPacks(json, "gemPromotionPacks", gemsPromotions);
    ReadPacks(json, "bullseyeTicketPacks", bullseyeTickets);
    ReadPacks(json, "skinPacks", skins);
    ReadPacks(json, "consumablePacks", consumables);
    expirationDate = MetagameUtil::ParseStringDate(Utils::Get<std::string>(json, "itemPacksValidUntil"));
    // The fallback reads `coins`, so goldPacks must have been parsed before this line. An empty
    // list of coin packs is an error only if goldPerGem is missing too.
    coinsPerGem = json.contains("goldPerGem") ? Utils::Get<double>(json, "goldPerGem") : LowestRate(coins);
    ReadPacks(json, "passCardPacks", passCardPacks);
    forceRefreshCount = GetWithDefault(json, "refreshCount", 0);
    purchaseForceRefreshCost = GetWithDefault(json, "purchaseRefreshCost", 0);
    forceRefreshMax = GetWithDefault(json, "refreshMax", 0);
    if (const object* videos = Utils::FindObject(json, "storeVideos")) UpdateVideos(*videos);
}

// Writes to the same entries that the local counters use, so later increments continue from the
// back-end's numbers.
void PlayerShopCache::UpdateVideos(const object& videos) {
    for (const StoreAds kind : {StoreAds::Soft, StoreAds::Hard}) {
        const object& watched = Utils::Get<object>(videos, kind == StoreAds::Soft ? "StoreSoftAds" : "StoreHardAds");
        lifetimeEvents.SetLongData(CountKeyOf(kind), Utils::Get<int64_t>(watched, "count"));
        lifetimeEvents.SetLongData(ExpirationKeyOf(kind), Utils::Get<int64_t>(watched, "until"));
    }
    if (const object* watched = Utils::FindObject(videos, "lostMatch")) {
        lifetimeEvents.SetLongData(LoseMatchAdsCountKey, Utils::Get<int64_t>(*watched, "count"));
        // Without today's mark, the next call of LoseMatchAdsCount would take the count for an old
        // one and reset it to 0.
        lifetimeEvents.MarkToday(LoseMatchAdsDate, services.Clock);
    }
}

// Observers are notified after the update, so they read the new offers. They are notified even if
// `data` is null and nothing changed.
void PlayerShopCache::RefreshCache(const boost::json::value& data) {
    UpdateCache(data);
    NotifyObservers();
}

// For example, if a price is 500 coins and the player has 300, the missing 200 are converted to
// gems and added to hardCurrency, and softCurrency drops to 300. If useGems is false, both amounts
// are deducted as given.
PlayerShopCache::Payment PlayerShopCache::Pay(int32_t softCurrency, int32_t hardCurrency, bool useGems) {
    if (useGems && softCurrency > player.SoftCurrency()) {
        // Must be computed before the next lines lower softCurrency to the player's balance.
        const int64_t missing = softCurrency - player.SoftCurrency();
        hardCurrency += MetagameUtil::ConvertSoftCurrencyToHardCurrency(coinsPerGem, missing);
        softCurrency = static_cast<int32_t>(player.SoftCurrency());
    }
    player.RemoveSoftCurrency(softCurrency);
    player.RemoveHardCurrency(hardCurrency);
    return {softCurrency, hardCurrency};
}

// Counts a purchase locally, until the next response replaces the deals. An unknown id is logged
// and changes nothing.
void PlayerShopCache::UpdateBoughtStoreItem(const std::string& packId) {
    const auto deal = std::ranges::find(items, packId, &PlayerStoreDeal::PackId);
    if (deal == items.end()) return Logger::LogError("The shop has no deal {PackId}", packId);
    ++deal->PurchaseCount;
}

// Filters a copy, so `items` keeps the locked deals and they can appear once the player reaches
// their tour. Deals whose MinTour equals the highest unlocked tour stay in.
std::vector<PlayerStoreDeal> PlayerShopCache::UnlockedShopItems() const {
    const UITourInfoHolder highest = player.HighestUnlockedTour(tours);
    std::vector<PlayerStoreDeal> unlocked = items;
    std::erase_if(unlocked, [&](const auto& deal) { return tours.GetTourById(deal.MinTour) > highest; });
    return unlocked;
}

// Returns `absent` both for an unknown sku and for one whose stored price is empty.
std::string PlayerShopCache::GetIapPrice(const std::string& sku, const std::string& absent) const {
    const auto price = iapPrices.find(sku);
    return price == iapPrices.end() || price->second.empty() ? absent : price->second;
}

int64_t PlayerShopCache::TimeLeft() const {
    return MetagameUtil::SecondsToCollect(Marrowvale::ToEpoch(expirationDate), services.Clock);
}

// Records the expiration date of the current deals rather than the time of the visit. Deals with a
// later date therefore count as unseen: after storing 1000, HasSeenShop is true for deals that
// expire at 1000 and false for deals that expire at 2000.
void PlayerShopCache::SeenShop() { lifetimeEvents.SetLongData(LastSeenShop, Marrowvale::ToEpoch(expirationDate)); }

bool PlayerShopCache::HasSeenShop() const {
    return lifetimeEvents.GetLongData(LastSeenShop) >= Marrowvale::ToEpoch(expirationDate);
}

const Utils::StoreCurrencyAds& PlayerShopCache::SettingsOf(StoreAds kind) const {
    const Utils::RemoteConfigurationUtil& remote = services.Configuration.RemoteConfiguration();
    return kind == StoreAds::Soft ? remote.StoreSoftAds : remote.StoreHardAds;
}

int32_t PlayerShopCache::StoreAdsCount(StoreAds kind) const {
    return static_cast<int32_t>(lifetimeEvents.GetLongData(CountKeyOf(kind)));
}

// A stored 0 means that no window has been opened yet. The current time is then saved and
// returned, which is why this getter can't be const.
int64_t PlayerShopCache::StoreAdsExpirationTime(StoreAds kind) {
    if (const int64_t stored = lifetimeEvents.GetLongData(ExpirationKeyOf(kind))) return stored;
    const int64_t now = services.Clock.Now();
    lifetimeEvents.SetLongData(ExpirationKeyOf(kind), now);
    return now;
}

// Compares the stored count without checking whether the window is over. Call
// RefreshStoreAdsCountIfNeed first to discard an outdated count.
bool PlayerShopCache::StoreAdsLimitReached(StoreAds kind) const {
    return StoreAdsCount(kind) >= SettingsOf(kind).AdsLimit;
}

// Returns true only if it actually reset a count, so a caller can tell whether anything changed.
// The expiration time itself counts as expired.
bool PlayerShopCache::RefreshStoreAdsCountIfNeed(StoreAds kind) {
    if (services.Clock.Now() < StoreAdsExpirationTime(kind) || StoreAdsCount(kind) < 1) return false;
    lifetimeEvents.SetLongData(CountKeyOf(kind), 0);
    return true;
}

// Refreshing first makes a video watched after the window's end open a new window instead of
// adding to the old count.
void PlayerShopCache::IncrementStoreAdsCount(StoreAds kind) {
    RefreshStoreAdsCountIfNeed(kind);
    const int32_t count = StoreAdsCount(kind);
    if (count == 0) {
        // Only the first video sets the end of the window. With an interval of 3600 seconds, a
        // video at time 1000 sets it to 4600, and a second one at 2000 raises the count to 2 but
        // leaves 4600 in place.
        lifetimeEvents.SetLongData(ExpirationKeyOf(kind), services.Clock.Now() + SettingsOf(kind).AdsIntervalSeconds);
    }
    lifetimeEvents.SetLongData(CountKeyOf(kind), count + 1);
}

// Makes both windows end 30 seconds from now, and leaves the counts alone until a refresh finds
// the windows expired.
void PlayerShopCache::SpeedUpStoreAds() {
    for (const StoreAds kind : {StoreAds::Soft, StoreAds::Hard}) {
        lifetimeEvents.SetLongData(ExpirationKeyOf(kind), services.Clock.Now() + 30);
    }
}

// The first call on a new day resets the count and marks the day, so that later calls on that day
// keep counting. Because reading can write, this method isn't const.
int32_t PlayerShopCache::LoseMatchAdsCount() {
    if (!lifetimeEvents.IsTodayHasSeen(LoseMatchAdsDate, services.Clock)) {
        lifetimeEvents.SetLongData(LoseMatchAdsCountKey, 0);
        lifetimeEvents.MarkToday(LoseMatchAdsDate, services.Clock);
    }
    return static_cast<int32_t>(lifetimeEvents.GetLongData(LoseMatchAdsCountKey));
}

// Reading through LoseMatchAdsCount applies the daily reset before 1 is added.
void PlayerShopCache::IncrementLoseMatchAdsCount() {
    lifetimeEvents.SetLongData(LoseMatchAdsCountKey, LoseMatchAdsCount() + 1);
}

// Disabled videos are reported as a reached limit, so callers need no separate check. In that case
// the count isn't read, and so isn't reset either.
bool PlayerShopCache::LoseMatchAdsLimitReached() {
    const Utils::LoseMatchAds& settings = services.Configuration.RemoteConfiguration().LoseMatchAds;
    return !settings.Enabled || LoseMatchAdsCount() >= settings.AdsLimit;
}

void PlayerShopCache::DebugSkipLoseMatchAdsDay() { lifetimeEvents.SetStringData(LoseMatchAdsDate, ""); }

// Each skin has its own entry, made of the prefix and the skin's id.
bool PlayerShopCache::HasSeenSkin(const std::string& skinId) const { return lifetimeEvents.HasSeen(SeenSkin + skinId); }
void PlayerShopCache::MarkSeenSkin(const std::string& skinId) { lifetimeEvents.MarkSeen(SeenSkin + skinId); }

// DailyEventName ties this mark and the one for the first gem purchase to the day, so both must be
// built from the same clock when they are written and read.
bool PlayerShopCache::HasSeenFirstClickShop() const {
    return lifetimeEvents.HasSeen(LifetimeEvents::DailyEventName(SeenFirstClickShop, services.Clock));
}
void PlayerShopCache::MarkSeenFirstClickShop() {
    lifetimeEvents.MarkSeen(LifetimeEvents::DailyEventName(SeenFirstClickShop, services.Clock));
}
bool PlayerShopCache::HasSeenFirstPurchaseGem() const {
    return lifetimeEvents.HasSeen(LifetimeEvents::DailyEventName(SeenFirstPurchaseGem, services.Clock));
}
void PlayerShopCache::MarkSeenFirstPurchaseGem() {
    lifetimeEvents.MarkSeen(LifetimeEvents::DailyEventName(SeenFirstPurchaseGem, services.Clock));
}

// The marks from here on use a plain name without a day, so they carry over to the next day. Their
// setters pass isActive on to LifetimeEvents.
bool PlayerShopCache::HasSeenClickFirstPurchaseGem() const {
    return lifetimeEvents.HasSeen(SeenClickFirstPurchaseGemHint);
}
void PlayerShopCache::MarkSeenClickFirstPurchaseGem(bool isActive) {
    lifetimeEvents.MarkSeen(SeenClickFirstPurchaseGemHint, isActive);
}
bool PlayerShopCache::HasSeenClickWatchGem() const { return lifetimeEvents.HasSeen(SeenClickWatchGem); }
void PlayerShopCache::MarkSeenClickWatchGem(bool isActive) { lifetimeEvents.MarkSeen(SeenClickWatchGem, isActive); }
bool PlayerShopCache::HasSeenClickWatchCoins() const { return lifetimeEvents.HasSeen(SeenClickWatchCoins); }
void PlayerShopCache::MarkSeenClickWatchCoins(bool isActive) { lifetimeEvents.MarkSeen(SeenClickWatchCoins, isActive); }

}  // namespace Metagame
