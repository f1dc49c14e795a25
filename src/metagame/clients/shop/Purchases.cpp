#include "metagame/clients/shop/Purchases.h"

#include "core/device/PlayerProfile.h"
#include "core/net/PitayaCodes.h"
#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/shop/Rewards.h"
#include "platform/scene/WhileAlive.h"

namespace Metagame {

using boost::json::object;
using Marrowvale::VolatilePreferences;
using Platform::WhileAlive;
namespace Codes = Server::PitayaCodes;

Purchases::Purchases(Services services, IStore& store) : BackendClient(std::move(services)), store(store) {
    LoadProducts();
    store.LoadUnfinished(WhileAlive(this, [this](const std::vector<Purchase>& purchases) {
        for (const Purchase& purchase : purchases) Redeem(purchase, {}, {});
    }));
}

void Purchases::LoadProducts() {
    std::vector<std::string> skus;
    for (const auto* pack : Caches().PlayerShopCache.IapPacks()) skus.push_back(pack->BuyInfo.Sku);
    store.LoadProducts(skus, WhileAlive(this, [this](const IStore::Prices& prices) {
                           Caches().PlayerShopCache.SetIapPrices(prices);
                           LoadedProducts();
                       }));
}

void Purchases::SetWaiting(bool waiting) {
    isWaiting = waiting;
    Marrowvale::ServiceOf<VolatilePreferences>(services->engine).WaitingForIapResponse = waiting;
    WaitingChanged(waiting);
}

PackRewardInfo Purchases::GetPackReward(const CacheCollection& caches, const std::string& sku) {
    const PurchasePackData* pack = caches.PlayerShopCache.GetPackWithSku(sku);
    if (!pack) throw Platform::DataError("The shop sells no " + sku);
    PackRewardInfo reward = pack->Reward;
    if (caches.PlayerShopCache.ShopGems().contains(pack->Id) && !caches.PlayerCache.HasFirstPurchaseGem()) {
        reward.HardCurrency *= 2;
    } else {
        reward.HardCurrency = WithCurrencyPromotion(caches, pack->Id, reward.HardCurrency);
    }
    return reward;
}

void Purchases::Buy(const std::string& sku, Success<const PurchaseReward&> success, Success<> failure,
                    Success<> cancelled) {
    if (isWaiting) return;
    SetWaiting(true);
    const auto end = [this](const Success<>& callback) {
        return WhileAlive(this, [this, callback](auto&&...) {
            SetWaiting(false);
            if (callback) callback();
        });
    };
    store.Buy(sku,
              WhileAlive(this,
                         [=, this](const std::string& receipt) {
                             Redeem({sku, receipt},
                                    WhileAlive(this,
                                               [this, success](const PurchaseReward& reward) {
                                                   SetWaiting(false);
                                                   if (success) success(reward);
                                               }),
                                    end(failure));
                         }),
              end(cancelled), end(failure));
}

void Purchases::Redeem(const Purchase& purchase, Success<const PurchaseReward&> success, Success<> failure) {
    SendOffQueue(
        "metagame.gemStoreHandler.redeemReceipt", {{"productSku", purchase.productSku}, {"receipt", purchase.receipt}},
        [&store = store, purchase](ClientServices& at, const object&) {
            store.Finish(purchase.receipt);
            return Grant(at, purchase.productSku);
        },
        success,
        WhileAlive(this,
                   [=, this](const std::string& code, const object&) { OnRefused(purchase, code, success, failure); }),
        {.MaxRetries = 5});
}

void Purchases::OnRefused(const Purchase& purchase, const std::string& code, Success<const PurchaseReward&> success,
                          Success<> failure) {
    // Without an answer it is shown again; while there is no connection the queue keeps it.
    if (code.starts_with("PC_")) return Redeem(purchase, std::move(success), std::move(failure));
    if (code == Codes::AlreadyClaimed) {
        // The answer was lost, but not the reward: the back-end tells the new balance.
        store.Finish(purchase.receipt);
        return Ask(
            "metagame.playerHandler.getPlayer", {},
            [sku = purchase.productSku](ClientServices& at, const object& payload) {
                const PurchaseReward reward{GetPackReward(*at.caches, sku), {}};
                at.caches->UpdatePlayerCache(Utils::Get<object>(payload, "player"));
                return reward;
            },
            std::move(success), WithoutReason(std::move(failure)));
    }
    // Whatever else is wrong may be mended, and somebody has paid: the next start asks again.
    if (code == Codes::PaymentDenied) store.Finish(purchase.receipt);
    if (failure) failure();
}

PurchaseReward Purchases::Grant(ClientServices& at, const std::string& sku) {
    const PackRewardInfo reward = GetPackReward(*at.caches, sku);
    const PurchasePackData& pack = *at.caches->PlayerShopCache.GetPackWithSku(sku);
    if (at.caches->PlayerShopCache.ShopGems().contains(pack.Id) && !at.caches->PlayerCache.HasFirstPurchaseGem()) {
        at.caches->PlayerCache.FirstPurchaseGem();
    } else if (at.caches->PromotionsCache.IsCurrencyPromotionAvailableByPackId(pack.Id)) {
        at.analytics->PurchasedHardPormotion(pack.Id, reward.HardCurrency);
    }
    return HandlePurchaseReward(*at.caches, reward);
}

}  // namespace Metagame
