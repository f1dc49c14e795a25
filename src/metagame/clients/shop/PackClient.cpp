#include "metagame/clients/shop/PackClient.h"

#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/shop/Rewards.h"

namespace Metagame {

using boost::json::object;

namespace {

int32_t CoinsOf(const PackPurchase& purchase) { return purchase.reward.SoftCurrency - purchase.price.SoftCurrency; }
int32_t GemsOf(const PackPurchase& purchase) { return purchase.reward.HardCurrency - purchase.price.HardCurrency; }

PackPurchase Settle(CacheCollection& caches, const PackPurchase& shown, const object& payload) {
    const object* pack = Utils::FindObject(payload, "pack");
    if (!pack) return shown;
    PackPurchase real{Utils::Get<BuyInfo>(*pack, "buyInfo"), Utils::Get<PackRewardInfo>(*pack, "reward")};
    caches.PlayerCache.AddSoftCurrency(CoinsOf(real) - CoinsOf(shown));
    caches.PlayerCache.AddHardCurrency(GemsOf(real) - GemsOf(shown));
    for (const auto& [id, quantity] : real.reward.Items) {
        const int32_t* expected = shown.reward.Items.Find(id);
        const int32_t more = quantity - (expected ? *expected : 0);
        if (more != 0) caches.PlayerInventoryCache.EarnItem(id, more);
    }
    return real;
}

}  // namespace

void PackClient::Buy(const std::string& packId, const PackPurchase& shown, Success<const PackPurchase&> success,
                     Success<> failure, std::optional<int64_t> seenAt) const {
    Send(
        "metagame.gemStoreHandler.buyPack",
        {{"itemID", packId},
         {"priceSeenAt", seenAt.value_or(services->clock.Now())},
         {"price", Price(shown.price.SoftCurrency, shown.price.HardCurrency)}},
        [shown](ClientServices& at, const object& payload) { return Settle(*at.caches, shown, payload); },
        std::move(success), WithoutReason(std::move(failure)));
    HandlePurchaseReward(Caches(), shown.reward);
    Caches().PlayerCache.RemoveSoftCurrency(shown.price.SoftCurrency);
    Caches().PlayerCache.RemoveHardCurrency(shown.price.HardCurrency);
}

}  // namespace Metagame
