/*
 * Answers questions about the shop's offers using only the lists that the virtual getters return,
 * so it holds no state of its own. Deals are searched with FindDeal and returned as copies. Packs
 * are filtered by FindPacks, or by IapPacks for real money, and returned as pointers into the
 * shop's maps. The functions for a single pack take the first match from those results.
 */
#include "metagame/caches/shop/IPlayerShopCacheReadonly.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/math/Mathf.h"

namespace Metagame {

namespace {

using Pack = IPlayerShopCacheReadonly::Pack;
using Packs = IPlayerShopCacheReadonly::Packs;

std::optional<PlayerStoreDeal> FindDeal(const std::vector<PlayerStoreDeal>& deals, auto isWanted) {
    const auto found = std::ranges::find_if(deals, isWanted);
    return found == deals.end() ? std::nullopt : std::optional(*found);
}

// Returns the packs for which isWanted returns true, cheapest first. Packs with the same price keep the shop's order.
std::vector<Pack> FindPacks(const Packs& packs, auto isWanted) {
    std::vector<Pack> found;
    for (const auto& [id, pack] : packs) {
        // The loop binds each pack by reference, so this is the address of the pack in the shop's
        // map and not of a temporary copy.
        if (isWanted(pack)) found.push_back(&pack);
    }
    std::ranges::stable_sort(found, {}, [](Pack pack) { return pack->BuyInfo.HardCurrency; });
    return found;
}

// Returns the id of the pack whose amount of the given currency is closest to `value`. If several packs are equally
// close, returns the last one.
std::string FindClosest(const Packs& packs, int32_t value, int32_t PackRewardInfo::* currency) {
    // Stays empty if there are no packs.
    std::string closest;
    int64_t best = std::numeric_limits<int64_t>::max();
    for (const auto& [id, pack] : packs) {
        // The amount is widened to 64 bits before the subtraction, because the difference of two
        // 32-bit numbers may not fit into 32 bits.
        const int64_t distance = std::abs(int64_t{pack.Reward.*currency} - value);
        // Only packs that are farther away are skipped, so an equally close one replaces the
        // earlier one. For a value of 150 and packs of 100 and 200, both distances are 50 and the
        // pack of 200 wins.
        if (distance > best) continue;
        best = distance;
        closest = id;
    }
    return closest;
}

}  // namespace

std::optional<PlayerStoreDeal> IPlayerShopCacheReadonly::FreeGift() const {
    return FindDeal(ShopItems(), [](const auto& deal) { return deal.IsGift(); });
}

std::optional<PlayerStoreDeal> IPlayerShopCacheReadonly::GetStoreItem(const std::string& packId) const {
    return FindDeal(ShopItems(), [&](const auto& deal) { return deal.PackId == packId; });
}

bool IPlayerShopCacheReadonly::HasPendingGift() const {
    // Unlike FreeGift, which returns a gift in any state, this also requires that the gift is
    // available.
    return std::ranges::any_of(ShopItems(), [](const auto& deal) { return deal.IsGift() && deal.IsAvailable(); });
}

std::vector<Pack> IPlayerShopCacheReadonly::GetConsumablePacks(const std::string& itemId) const {
    return FindPacks(ShopConsumables(), [&](const auto& pack) { return pack.Reward.ItemReward().first == itemId; });
}

Pack IPlayerShopCacheReadonly::GetConsumablePack(const std::string& itemId) const {
    const std::vector<Pack> packs = GetConsumablePacks(itemId);
    // GetConsumablePacks sorts by price, so the first pack is the cheapest.
    return packs.empty() ? nullptr : packs.front();
}

Pack IPlayerShopCacheReadonly::GetSkinPack(const std::string& skinId) const {
    const std::vector<Pack> packs =
        FindPacks(ShopSkins(), [&](const auto& pack) { return pack.Reward.SkinReward() == skinId; });
    return packs.empty() ? nullptr : packs.front();
}

std::string IPlayerShopCacheReadonly::GetCoinsPackIdClosestTo(int32_t value) const {
    return FindClosest(ShopCoins(), value, &PackRewardInfo::SoftCurrency);
}

std::string IPlayerShopCacheReadonly::GetGemsPackIdClosestTo(int32_t value) const {
    return FindClosest(ShopGems(), value, &PackRewardInfo::HardCurrency);
}

std::vector<Pack> IPlayerShopCacheReadonly::IapPacks() const {
    std::vector<Pack> all;
    // The order matters to GetSku and GetPackWithSku, which return the first match in it.
    for (const Packs* packs : {&ShopGems(), &GemsPromotions(), &BullseyeTickets(), &PassCardPacks()}) {
        for (const auto& [id, pack] : *packs) {
            if (!pack.BuyInfo.Sku.empty()) all.push_back(&pack);
        }
    }
    return all;
}

std::string IPlayerShopCacheReadonly::GetSku(const std::string& packId) const {
    const std::vector<Pack> packs = IapPacks();
    const auto found = std::ranges::find(packs, packId, [](Pack pack) { return pack->Id; });
    return found == packs.end() ? "" : (*found)->BuyInfo.Sku;
}

Pack IPlayerShopCacheReadonly::GetPackWithSku(const std::string& sku) const {
    const std::vector<Pack> packs = IapPacks();
    // An empty `sku` finds nothing, because IapPacks leaves out packs without one.
    const auto found = std::ranges::find(packs, sku, [](Pack pack) { return pack->BuyInfo.Sku; });
    return found == packs.end() ? nullptr : *found;
}

int32_t IPlayerShopCacheReadonly::GetSoftCurrencyCost(int32_t coins) const {
    const std::vector<Pack> packs =
        FindPacks(ShopCoins(), [&](const auto& pack) { return pack.Reward.SoftCurrency >= coins; });
    if (packs.empty()) return coins;
    // Example: if the cheapest pack that is large enough has 800 coins for 100 gems, the rate is
    // 0.125, and 420 coins cost 52.5 gems, rounded down to 52.
    const float rate = static_cast<float>(packs.front()->BuyInfo.HardCurrency) /
                       static_cast<float>(packs.front()->Reward.SoftCurrency);
    return Platform::Mathf::FloorToInt(rate * static_cast<float>(coins));
}

}  // namespace Metagame
