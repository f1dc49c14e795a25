#include "metagame/clients/shop/ShopClient.h"

#include <algorithm>

#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/caches/shop/PromotionsCache.h"
#include "metagame/clients/ContinueIfRefused.h"
#include "metagame/clients/events/EventsClient.h"
#include "metagame/clients/passes/PlayerPassCardClient.h"
#include "metagame/clients/shop/PackClient.h"
#include "metagame/clients/shop/PromotionsClient.h"
#include "metagame/clients/shop/Rewards.h"
#include "model/text/MetagameUtil.h"
#include "net/messages/MatchResultMessages.h"
#include "platform/math/Mathf.h"
#include "platform/scene/WhileAlive.h"

namespace Metagame {

using boost::json::object;
using boost::json::value;
using Utils::Get;
using Utils::GetWithDefault;

namespace {

constexpr const char* StoreRoute = "metagame.gemStoreHandler.getPlayerStore";
constexpr const char* RechargeRoute = "metagame.playerRechargeHandler.get";

const PurchasePackData& FindPack(const IPlayerShopCacheReadonly::Packs& packs, const std::string& id) {
    const PurchasePackData* pack = packs.Find(id);
    if (!pack) throw Platform::DataError("The shop has no pack " + id);
    return *pack;
}

PackRewardInfo RewardIn(const object& payload, const char* key = "reward") { return Get<PackRewardInfo>(payload, key); }

auto WithoutResult(Success<> callback) {
    return [callback = std::move(callback)](const auto&) {
        if (callback) callback();
    };
}

void RefreshRecharge(ClientServices& at, const object& payload) {
    at.caches->PlayerRechargePromotionCache.RefreshCache(payload);
}

}  // namespace

std::string ShopClient::HighestTour() const {
    return Caches().PlayerCache.HighestUnlockedTour(Caches().Configs->TourConfig).TourId;
}

void ShopClient::UpdateShop(const std::string& accessToken, Success<const object&> success, Failure failure) {
    Ask(StoreRoute, {{"AccessToken", accessToken}}, Payload, std::move(success), std::move(failure));
}

void ShopClient::GetPlayerRechargePromotion(const std::string& accessToken, Success<const object&> success,
                                            Failure failure) {
    Ask(RechargeRoute, {{"accessToken", accessToken}}, Payload, std::move(success), std::move(failure));
}

void ShopClient::RefreshShop() {
    *isRefreshing = true;
    PromotionsClient(services).Refresh();  // the promotions include the shop's discounts
    TakeShop(
        [refreshing = isRefreshing, loaded = Platform::WhileAlive(this, [this] { LoadedShop(); })] {
            *refreshing = false;
            loaded();
        },
        {});
}

void ShopClient::TakeShop(const Success<>& taken, Marrowvale::DateTime knownDay) const {
    Send(StoreRoute, {},
         [services = services, taken, knownDay](ClientServices& at, const object& payload) {
             PlayerShopCache& shop = at.caches->PlayerShopCache;
             const auto end = MetagameUtil::ParseStringDate(Get<std::string>(payload, "itemPacksValidUntil"));
             if (end != knownDay && end != shop.ExpirationDate()) return ShopClient(services).BeginDay(taken, end);
             shop.RefreshCache(payload);
             taken();
         },
         Success<>(), {}, {.MaxRetries = 5, .ErrorHandlingStrategy = ErrorHandlingStrategy::None, .IsRefresh = true});
}

// Reloads everything that changes when a new day begins. The new configuration files must be loaded first, because the
// shop, the passes and the events can contain new cards.
void ShopClient::BeginDay(const Success<>& taken, Marrowvale::DateTime end) const {
    // Load the player's progress in the recharge promotion first, so that it can be applied together with the new
    // configuration files. Both change when a new promotion starts.
    Ask(RechargeRoute, {}, Payload, Success<const object&>([services = services, taken, end](const object& track) {
            services->renewConfigs(
                [services, taken, end, track] {
                    RefreshRecharge(*services, track);
                    // Load the promotion again, because the player might have bought or claimed something in the
                    // meantime.
                    ShopClient(services).Ask(RechargeRoute, {}, RefreshRecharge, Success<>());
                    PlayerPassCardClient(services).Refresh(PassCardType::LOGIN);
                    // Reload the events only for players who aren't in a tournament. All others get a push message when
                    // a round ends.
                    if (!services->caches->TournamentCache.HasSignedTournament())
                        EventsClient(services).RefreshEvents();
                    ShopClient(services).TakeShop(taken, end);
                },
                [] {});
        }));
}

void ShopClient::BuySkinWithId(const std::string& packId, Success<> success, Success<> failure) {
    const PurchasePackData pack = FindPack(Caches().PlayerShopCache.ShopSkins(), packId);
    PackClient(services).Buy(packId, {pack.BuyInfo, pack.Reward}, WithoutResult(std::move(success)),
                             std::move(failure));
}

void ShopClient::BuyCardWithId(const std::string& packId, Success<> success) {
    const auto deal = Caches().PlayerShopCache.GetStoreItem(packId);
    if (!deal) throw Platform::DataError("The shop has no pack " + packId);
    const std::string card = deal->Reward.ItemReward().first;
    PackPurchase purchase{{.HardCurrency = deal->ItemCost(Caches().PlayerInventoryCache.HasItem(card))}, deal->Reward};
    if (!deal->IsGift()) purchase.reward = {.Items = {{card, 1}}};
    // After midnight, the shop still shows yesterday's deals until the new ones are loaded. Report a time before
    // midnight, so that the player pays yesterday's price.
    const int64_t lastMoment = Marrowvale::ToEpoch(Caches().PlayerShopCache.ExpirationDate()) - 1;
    // Count this purchase before calling Buy, because the card's price rises with each purchase. Buy notifies the
    // screens, which must then show the new price.
    Caches().PlayerShopCache.UpdateBoughtStoreItem(packId);
    PackClient(services).Buy(packId, purchase, WithoutResult(std::move(success)), {},
                             std::min(services->clock.Now(), lastMoment));
}

void ShopClient::BuyConsumableWithId(const std::string& packId, Success<const std::string&, int32_t> success) {
    const PurchasePackData pack = FindPack(Caches().PlayerShopCache.ShopConsumables(), packId);
    const PromotionsCache& promotions = Caches().PromotionsCache;
    const BuyInfo price{.SoftCurrency = pack.BuyInfo.SoftCurrency};
    PackPurchase purchase{price, pack.Reward};
    std::string suffix;
    if (promotions.IsShopDiscountPromotionAvailable(PromotionPackType::Consumables)) {
        purchase.price.SoftCurrency = promotions.CalcCostByShopDiscount(pack.BuyInfo.SoftCurrency);
        suffix = kLocationPromotion;
    }
    if (promotions.IsShopGetMorePromotionAvailable(PromotionPackType::Consumables)) {
        const float multiple = promotions.ShopGetMorePromotionData()->Multiple;
        for (const auto& [id, quantity] : pack.Reward.Items)
            purchase.reward.Items[id] = Platform::Mathf::FloorToInt(multiple * static_cast<float>(quantity));
        suffix = kLocationGetMore;
    }
    PackClient(services).Buy(packId, purchase, [suffix, success = std::move(success)](const PackPurchase& real) {
        if (success) success(suffix, real.price.SoftCurrency);
    });
}

void ShopClient::BuyBullseyeTicket(const std::string& packId, Success<> success, Failure failure) {
    const PurchasePackData pack = FindPack(Caches().PlayerShopCache.BullseyeTickets(), packId);
    Send(
        "metagame.gemStoreHandler.buyPack",
        {{"itemID", packId}, {"price", Price(pack.BuyInfo.SoftCurrency, pack.BuyInfo.HardCurrency)}},
        [pack](ClientServices& at, const object&) {
            at.caches->PlayerCache.RemoveSoftCurrency(pack.BuyInfo.SoftCurrency);
            at.caches->BullseyeCache.AddTickets(pack.Reward.BullseyeTickets);
        },
        std::move(success), IgnoreConnectionLoss(std::move(failure)), ContinueIfRefused());
}

int32_t ShopClient::BuyCoinsPackWithId(const std::string& packId, Success<int32_t> success) {
    const PurchasePackData pack = FindPack(Caches().PlayerShopCache.ShopCoins(), packId);
    const int32_t coins = WithCurrencyPromotion(Caches(), packId, pack.Reward.SoftCurrency);
    if (Caches().PromotionsCache.IsCurrencyPromotionAvailableByPackId(packId)) {
        services->analytics->PurcahsedSoftPromotion(packId, coins);
    }
    PackClient(services).Buy(packId, {pack.BuyInfo, {.SoftCurrency = coins}},
                             [success = std::move(success)](const PackPurchase& real) {
                                 if (success) success(real.reward.SoftCurrency);
                             });
    return coins;
}

void ShopClient::BuyTemporaryPack(const std::string& offerId, Success<int32_t, int32_t, int32_t, int32_t> success) {
    const Server::MatchEndOfferMessage offer = Caches().OneTimeOfferCache.GetOffer();
    if (offerId != offer.Id) {
        throw Platform::DataError("trying to buy a one time offer " + offerId +
                                  " that is different from current offer " + offer.Id);
    }
    PlayerCache& player = Caches().PlayerCache;
    player.AddSoftCurrency(offer.SoftCurrencyReward);
    player.AddHardCurrency(offer.HardCurrencyReward);
    player.RemoveSoftCurrency(offer.SoftCurrencyCost);
    player.RemoveHardCurrency(offer.HardCurrencyCost);
    Send(
        "metagame.gemStoreHandler.buyTemporaryPack", {{"itemID", offerId}},
        [](ClientServices&, const object& payload) {
            const object& pack = Get<object>(payload, "pack");
            const auto price = Get<BuyInfo>(pack, "buyInfo");
            const PackRewardInfo reward = RewardIn(pack);
            return std::tuple(price.SoftCurrency, price.HardCurrency, reward.SoftCurrency, reward.HardCurrency);
        },
        std::move(success));
}

void ShopClient::ConvertGemsToPayCoins(int32_t coins, Success<> success) {
    const PlayerShopCache::Payment shown = Caches().PlayerShopCache.Pay(coins, 0, true);
    Caches().PlayerCache.AddSoftCurrency(coins);
    Send(
        "metagame.gemStoreHandler.convertGemsToPayCoins", {{"coins", coins}},
        [shown](ClientServices& at, const object& payload) { SettlePayment(*at.caches, shown, payload); },
        std::move(success));
}

void ShopClient::ClaimUnlockTourRewards(const std::string& tourId, OnReward success, Failure failure) {
    Send(
        "metagame.gemStoreHandler.claimUnlockTourRewards", {{"tourId", tourId}},
        [tourId](ClientServices& at, const object&) {
            const auto reward = at.caches->Configs->TourConfig.GetTourById(tourId).UnlockReward;
            if (!reward) throw Platform::DataError("The tour " + tourId + " has no reward");
            return HandlePurchaseReward(*at.caches, *reward);
        },
        std::move(success), std::move(failure), ContinueIfRefused());
}

void ShopClient::ClaimNewbieReward(Success<const PurchaseReward&, bool> success) {
    Send(
        "metagame.playerHandler.claimNewbieReward", {},
        [](ClientServices& at, const object& payload) {
            const PackRewardInfo reward = RewardIn(payload);
            const bool wasOwned =
                reward.HasItems() && at.caches->PlayerInventoryCache.HasItem(reward.ItemReward().first);
            PurchaseReward granted = HandlePurchaseReward(*at.caches, reward);
            at.caches->PlayerCache.SetClaimNewbieReward(true);
            return std::tuple(std::move(granted), wasOwned);
        },
        std::move(success));
}

void ShopClient::ClaimInviteFriendReward(Success<const PackRewardInfo&> success, Failure failure) {
    Send(
        "metagame.playerHandler.claimInviteReward", {},
        [](ClientServices& at, const object& payload) {
            PackRewardInfo reward = RewardIn(payload);
            at.caches->PlayerCache.SetClaimInviteReward(GetWithDefault(payload, "claimedTime", Marrowvale::DateTime()));
            return reward;
        },
        std::move(success), Logged("ClaimInviteReward end error {code}", std::move(failure)));
}

void ShopClient::Claim(const std::string& route, object body, const char* failureMessage, OnReward success,
                       Failure failure) {
    Send(
        route, std::move(body),
        [](ClientServices& at, const object& payload) {
            // Take the number of watched videos from the reply. The number in the caches might not include this video
            // if the account was reloaded in the meantime.
            if (const object* videos = Utils::FindObject(payload, "storeVideos"))
                at.caches->PlayerShopCache.UpdateVideos(*videos);
            return HandlePurchaseReward(*at.caches, RewardIn(payload));
        },
        std::move(success), Logged(failureMessage, std::move(failure)), ContinueIfRefused());
}

void ShopClient::ClaimCommonReward(const std::string& rewardsTag, OnReward success, Failure failure) {
    Claim("metagame.playerHandler.claimCommonReward", {{"rewardsTag", rewardsTag}},
          "ClaimCommonReward end error {code}", std::move(success), std::move(failure));
}

void ShopClient::ClaimLoseMatchAdsReward(const std::string& tourId, OnReward success, Failure failure) {
    Claim("metagame.playerHandler.claimLoseMatchAdsReward", {{"tourId", tourId}},
          "ClaimLoseMatchAdsReward end error {code}", std::move(success), std::move(failure));
}

void ShopClient::ClaimPlayerRechargeReward(float target, OnReward success, Failure failure) {
    Send(
        "metagame.playerRechargeHandler.claim", {{"target", target}, {"tourID", HighestTour()}},
        [target](ClientServices& at, const object& payload) {
            const value progress = Get<value>(payload, "playerRecharge");
            PurchaseReward granted = HandlePurchaseReward(*at.caches, RewardIn(payload));
            at.caches->PlayerRechargePromotionCache.RefreshCache(progress);
            at.analytics->ClaimedRechargeReward(target, granted.PackReward);
            return granted;
        },
        std::move(success), Logged("Claim Recharge Reward error {code}", std::move(failure)), ContinueIfRefused());
}

void ShopClient::ClaimCDKReward(const std::string& cdKey, OnReward success, Failure failure) {
    // Send the request through the queue, so that it can be repeated if the reply is lost. The back-end recognizes the
    // repeated request by its id, and doesn't grant the reward twice.
    Send(
        "metagame.cdKeyHandler.claimCdKey", {{"cdkey", cdKey}, {"tourID", HighestTour()}},
        [](ClientServices& at, const object& payload) {
            PurchaseReward granted = HandlePurchaseReward(*at.caches, RewardIn(payload, "purchaseReward"));
            at.analytics->ClaimedCDKReward(granted.PackReward);
            return granted;
        },
        std::move(success), IgnoreConnectionLoss(ReconnectOnTimeout(std::move(failure))), RetryAfterReconnect());
}

void ShopClient::DebugUpdateRecharge(float count) {
    Ask("metagame.playerRechargeHandler.debugUpdatePrice", {{"target", count}}, RefreshRecharge, Success<>());
}

void ShopClient::RefreshAllOffer(Success<> success, Failure failure) {
    Ask("metagame.attrChestsHandler.debugValidUntil", {}, Ignore, std::move(success), std::move(failure));
}

void ShopClient::SpeedUpStoreAds() { Caches().PlayerShopCache.SpeedUpStoreAds(); }

}  // namespace Metagame
