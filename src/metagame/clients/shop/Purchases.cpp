#include "metagame/clients/shop/Purchases.h"

#include <algorithm>

#include "core/device/PlayerProfile.h"
#include "core/logging/ExceptionReports.h"
#include "core/net/PitayaCodes.h"
#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/passes/PlayerPassCardClient.h"
#include "metagame/clients/shop/IPurchaseKeeper.h"
#include "metagame/clients/shop/Rewards.h"
#include "metagame/clients/shop/ShopClient.h"
#include "metagame/connection/IPitayaClient.h"
#include "platform/data/JsonRecord.h"
#include "platform/data/JsonText.h"
#include "platform/scene/WhileAlive.h"

namespace Metagame {

using boost::json::object;
using Marrowvale::Preferences;
using Marrowvale::VolatilePreferences;
using Platform::WhileAlive;
namespace Codes = Server::PitayaCodes;

namespace {

constexpr const char* ReceiptsKey = "_receipts";

}  // namespace

Purchases::Purchases(Services given, IStore& store)
    : BackendClient(std::move(given)),
      store(store),
      loads(services->accountLoaded.Add([this] { RedeemOpen(); })),
      shops(Caches().PlayerShopCache.AddCacheObserverCallback([this](const auto&) { LoadNewProducts(); }, true)) {
    LoadProducts();
    RedeemOpen();
}

void Purchases::RedeemOpen() {
    for (const Receipt& receipt : Read(*services)) {
        if (!receiptsUnderWay.contains(receipt.receipt)) Redeem(receipt, {}, {});
    }
    // The store might know more purchases that haven't been redeemed yet, because they were made on another device or
    // their receipts never reached this one.
    auto* keeper = dynamic_cast<IPurchaseKeeper*>(&store);
    if (!keeper) return;
    keeper->LoadUnfinished(WhileAlive(this, [this](const std::vector<IPurchaseKeeper::Purchase>& purchases) {
        for (const auto& [sku, receipt] : purchases) {
            if (!receiptsUnderWay.contains(receipt)) Redeem({sku, receipt}, {}, {});
        }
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

// Reloads the prices if the shop has new products, whose prices are still unknown.
void Purchases::LoadNewProducts() {
    const PlayerShopCache& shop = Caches().PlayerShopCache;
    const auto isNew = [&](const auto* pack) { return shop.GetIapPrice(pack->BuyInfo.Sku, "").empty(); };
    if (std::ranges::any_of(shop.IapPacks(), isNew)) LoadProducts();
}

void Purchases::SetWaiting(bool waiting) {
    isWaiting = waiting;
    Marrowvale::ServiceOf<VolatilePreferences>(services->engine).WaitingForIapResponse = waiting;
    WaitingChanged(waiting);
}

PackRewardInfo Purchases::GetPackReward(const CacheCollection& caches, const std::string& sku) {
    const PurchasePackData* pack = caches.PlayerShopCache.GetPackWithSku(sku);
    if (!pack) throw Platform::DataError("The shop doesn't sell the product " + sku);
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
                         [=, this](const std::string& proof) {
                             const Receipt receipt{sku, proof};
                             Receipts receipts = Read(*services);
                             receipts.push_back(receipt);
                             Write(*services, receipts);
                             Redeem(receipt,
                                    WhileAlive(this,
                                               [this, success](const PurchaseReward& reward) {
                                                   SetWaiting(false);
                                                   if (success) success(reward);
                                               }),
                                    end(failure));
                         }),
              end(cancelled), end(failure));
}

void Purchases::Redeem(const Receipt& receipt, Success<const PurchaseReward&> success, Success<> failure,
                       bool isRepeated) {
    receiptsUnderWay.insert(receipt.receipt);
    SendOffQueue("metagame.gemStoreHandler.redeemReceipt",
                 {{"productSku", receipt.productSku}, {"receipt", receipt.receipt}},
                 [receipt](ClientServices& at, const object& payload) {
                     Forget(at, receipt);
                     return Grant(at, receipt.productSku, Utils::Get<PackRewardInfo>(payload, "reward"));
                 },
                 Receiver(receipt, success),
                 WhileAlive(this, [=, this](const std::string& code,
                                            const object&) { OnRefused(receipt, code, success, failure, isRepeated); }),
                 {.MaxRetries = 5});
}

Success<const PurchaseReward&> Purchases::Receiver(const Receipt& receipt, Success<const PurchaseReward&> success) {
    return WhileAlive(this, [this, receipt, success = std::move(success)](const PurchaseReward& reward) {
        receiptsUnderWay.erase(receipt.receipt);
        RefreshRecharge();
        if (success) success(reward);
        RefreshOffers(receipt.productSku);
    });
}

// Reloads the offers that a purchase can change. These are the passes, and promotions that players can buy only once.
// The screen that sold a pass also reloads it, but might already be closed.
void Purchases::RefreshOffers(const std::string& sku) {
    const auto& shop = Caches().PlayerShopCache;
    const PurchasePackData* pack = shop.GetPackWithSku(sku);
    if (pack && shop.GemsPromotions().contains(pack->Id)) ShopClient(services).RefreshShop();
    if (!pack || !shop.PassCardPacks().contains(pack->Id)) return;
    for (const PassCardType type : {PassCardType::LOGIN, PassCardType::QUESTS})
        PlayerPassCardClient(services).Refresh(type);
}

void Purchases::RefreshRecharge() {
    if (!Caches().PlayerRechargePromotionCache.IsPlayerRechargePromotionAvailable()) return;
    Ask(
        "metagame.playerRechargeHandler.get", {},
        [](ClientServices& at, const object& payload) {
            at.caches->PlayerRechargePromotionCache.RefreshCache(payload);
        },
        Success<>());
}

void Purchases::OnRefused(const Receipt& receipt, const std::string& code, Success<const PurchaseReward&> success,
                          Success<> failure, bool isRepeated) {
    // There was no reply, so redeem the receipt again. The queue sends the request when the connection is back.
    if (PitayaError::IsCode(code)) return Redeem(receipt, std::move(success), std::move(failure), true);
    receiptsUnderWay.erase(receipt.receipt);
    if (code == Codes::AlreadyClaimed) {
        // The back-end has already granted the reward, but its reply was lost. Reload the player's data to get the new
        // balance.
        Forget(*services, receipt);
        // Don't reload the account for a receipt that was saved before the game was started. The back-end had granted
        // the reward before the account was loaded, so the caches already contain it.
        if (!success && !isRepeated) return;
        // Send this request through the queue, after the player's other purchases. Otherwise, the reply wouldn't
        // contain these purchases yet, and would undo them in the caches.
        Send("metagame.playerHandler.getPlayer", {},
             [sku = receipt.productSku](ClientServices& at, const object& payload) {
                 PurchaseReward reward;
                 if (at.caches->PlayerShopCache.GetPackWithSku(sku)) reward.PackReward = GetPackReward(*at.caches, sku);
                 at.caches->UpdatePlayerCache(Utils::Get<object>(payload, "player"));
                 return reward;
             },
             Receiver(receipt, std::move(success)), WithoutReason(std::move(failure)),
             {.ErrorHandlingStrategy = ErrorHandlingStrategy::None, .IsRefresh = true});
        return;
    }
    // Discard the receipt only if the back-end says that the player hasn't paid. After any other error, the game tries
    // again at the next login.
    if (code == Codes::PaymentDenied) Forget(*services, receipt);
    if (failure) failure();
}

// Adds the reward of a paid product to the caches. This works even if the shop no longer sells the product.
PurchaseReward Purchases::Grant(ClientServices& at, const std::string& sku, const PackRewardInfo& reward) {
    if (const PurchasePackData* pack = at.caches->PlayerShopCache.GetPackWithSku(sku)) {
        if (at.caches->PlayerShopCache.ShopGems().contains(pack->Id) && !at.caches->PlayerCache.HasFirstPurchaseGem()) {
            at.caches->PlayerCache.FirstPurchaseGem();
        } else if (at.caches->PromotionsCache.IsCurrencyPromotionAvailableByPackId(pack->Id)) {
            at.analytics->PurchasedHardPormotion(pack->Id, reward.HardCurrency);
        }
    }
    return HandlePurchaseReward(*at.caches, reward);
}

Purchases::Receipts Purchases::Read(const ClientServices& services) {
    const std::string text =
        Preferences::Of(services.engine).GetString(services.account->PublicId() + ReceiptsKey, "[]");
    Receipts receipts;
    try {
        receipts = Utils::Convert<Receipts>(Platform::Json::Parse(text));
    } catch (const Platform::DataError& error) {
        Marrowvale::LogException(error, "Failed to read the saved purchase receipts");
    }
    return receipts;
}

void Purchases::Write(const ClientServices& services, const Receipts& receipts) {
    Preferences& preferences = Preferences::Of(services.engine);
    preferences.SetString(services.account->PublicId() + ReceiptsKey,
                          Platform::Json::Write(Platform::Json::ToJson(receipts)));
    preferences.Save();
}

void Purchases::Forget(const ClientServices& services, const Receipt& receipt) {
    Receipts receipts = Read(services);
    std::erase_if(receipts, [&](const Receipt& other) { return other.receipt == receipt.receipt; });
    Write(services, receipts);
}

}  // namespace Metagame
