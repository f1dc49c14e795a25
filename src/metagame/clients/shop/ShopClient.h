#pragma once

#include "metagame/clients/shop/Purchases.h"

namespace Metagame {

struct PackRewardInfo;
struct PurchaseReward;

// The shop: what players buy, and what they are given. Coins and gems change hands in the caches at once;
// rewards come with the back-end's answer.
class ShopClient final : public BackendClient, public Platform::Tracked {
public:
    // The kinds of rewarded videos.
    static constexpr const char* CommonRewardsTag_StoreSoftAds = "StoreSoftAds";
    static constexpr const char* CommonRewardsTag_StoreHardAds = "StoreHardAds";
    // What a purchase of strings tells besides its location.
    static constexpr const char* kLocationPromotion = "Promotion";
    static constexpr const char* kLocationGetMore = "GetMore";

    // The purchases must outlive the client. The loader needs none.
    explicit ShopClient(Services services, Purchases* purchases = nullptr)
        : BackendClient(std::move(services)), purchases(purchases) {}

    Platform::Event<> LoadedShop;

    // For the loader, before there are caches.
    void UpdateShop(const std::string& accessToken, Success<const boost::json::object&> success, Failure failure);
    void GetPlayerRechargePromotion(const std::string& accessToken, Success<const boost::json::object&> success,
                                    Failure failure);

    // With the first shop of a day comes all else that belongs to a day, a week or a month.
    void RefreshShop();
    // From the beginning of a refresh until one has succeeded.
    bool WaitingForRefresh() const { return *isRefreshing; }

    // Each throws a DataError for a pack that the shop does not have.
    void BuySkinWithId(const std::string& packId, Success<> success, Success<> failure = {});
    void BuyCardWithId(const std::string& packId, Success<> success = {});
    // With the suffix of the location, and the price that was paid.
    void BuyConsumableWithId(const std::string& packId, Success<const std::string&, int32_t> success = {});
    void BuyBullseyeTicket(const std::string& packId, Success<> success, Failure failure = {});
    int32_t BuyCoinsPackWithId(const std::string& packId, Success<int32_t> success = {});  // the coins that it brings
    // The offer that the shop makes now. With its price and its reward: coins, gems, coins, gems.
    void BuyTemporaryPack(const std::string& offerId, Success<int32_t, int32_t, int32_t, int32_t> success = {});
    // Leaves the player with so many coins at least, for gems.
    void ConvertGemsToPayCoins(int32_t coins, Success<> success = {});

    // For real money.
    void BuyItemAtLocation(const std::string& productId, Success<const PurchaseReward&> success, Success<> failure = {},
                           Success<> cancelled = {}) {
        purchases->Buy(productId, std::move(success), std::move(failure), std::move(cancelled));
    }
    bool WaitingForIapResponse() const { return purchases->IsWaiting(); }
    Platform::Subscription AddUpdatedIapStatusObserverCallback(std::function<void(bool isWaiting)> callback) {
        return purchases->WaitingChanged.Add(std::move(callback));
    }
    Platform::Event<>& LoadedProducts() { return purchases->LoadedProducts; }

    using OnReward = Success<const PurchaseReward&>;
    void ClaimUnlockTourRewards(const std::string& tourId, OnReward success, Failure failure = {});
    // Also whether the player had its card before.
    void ClaimNewbieReward(Success<const PurchaseReward&, bool> success);
    void ClaimInviteFriendReward(Success<const PackRewardInfo&> success,
                                 Failure failure = {});  // which is not granted here
    void ClaimCommonReward(const std::string& rewardsTag, OnReward success, Failure failure = {});
    void ClaimLoseMatchAdsReward(const std::string& tourId, OnReward success, Failure failure = {});
    void ClaimPlayerRechargeReward(float target, OnReward success, Failure failure = {});
    void ClaimCDKReward(const std::string& cdKey, OnReward success, Failure failure = {});
    void RefreshPlayerRechargePromotion() { purchases->RefreshRecharge(); }

    // For developers.
    void DebugUpdateRecharge(float count);
    void RefreshAllOffer(Success<> success, Failure failure = {});
    void SpeedUpStoreAds();

private:
    void TakeShop(const Success<>& taken, Marrowvale::DateTime knownDay) const;  // by its end
    void BeginDay(const Success<>& taken, Marrowvale::DateTime end) const;
    void Claim(const std::string& route, boost::json::object body, const char* failureMessage, OnReward success,
               Failure failure);
    std::string HighestTour() const;

    Purchases* const purchases;
    // Shared with the requests.
    const std::shared_ptr<bool> isRefreshing = std::make_shared<bool>(false);
};

}  // namespace Metagame
