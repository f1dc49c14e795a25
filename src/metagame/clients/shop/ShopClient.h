#pragma once

#include "metagame/clients/shop/Purchases.h"

namespace Metagame {

struct PackRewardInfo;
struct PurchaseReward;

// Buys things in the shop, and claims rewards. Most purchases that are paid for with coins or gems change the caches
// immediately. Claimed rewards appear in the caches only after the back-end has replied.
class ShopClient final : public BackendClient, public Platform::Tracked {
public:
    // Values for `rewardsTag` in ClaimCommonReward: the rewards for watching videos.
    static constexpr const char* CommonRewardsTag_StoreSoftAds = "StoreSoftAds";
    static constexpr const char* CommonRewardsTag_StoreHardAds = "StoreHardAds";
    // Suffixes for the location in analytics events about racket strings. They say which promotion applied to the
    // purchase.
    static constexpr const char* kLocationPromotion = "Promotion";
    static constexpr const char* kLocationGetMore = "GetMore";

    // `purchases` must outlive the client. It can be null if the client isn't used for purchases with real money.
    explicit ShopClient(Services services, Purchases* purchases = nullptr)
        : BackendClient(std::move(services)), purchases(purchases) {}

    Platform::Event<> LoadedShop;

    // The next two functions load data during the login, before the caches exist.
    void UpdateShop(const std::string& accessToken, Success<const boost::json::object&> success, Failure failure);
    void GetPlayerRechargePromotion(const std::string& accessToken, Success<const boost::json::object&> success,
                                    Failure failure);

    // Reloads the shop. If a new day has begun, also reloads everything else that changes daily, weekly or monthly.
    void RefreshShop();
    // Whether the shop is being refreshed. Stays true if the refresh has failed.
    bool WaitingForRefresh() const { return *isRefreshing; }

    // The functions that buy a pack throw a DataError if the shop doesn't sell it.
    void BuySkinWithId(const std::string& packId, Success<> success, Success<> failure = {});
    void BuyCardWithId(const std::string& packId, Success<> success = {});
    // Buys consumables, such as racket strings. Calls `success` with a suffix for the location in analytics events (see
    // kLocationPromotion), which can be empty, and with the price in coins that the player has paid.
    void BuyConsumableWithId(const std::string& packId, Success<const std::string&, int32_t> success = {});
    void BuyBullseyeTicket(const std::string& packId, Success<> success, Failure failure = {});
    int32_t BuyCoinsPackWithId(const std::string& packId, Success<int32_t> success = {});  // returns the pack's coins
    // Buys the current one-time offer. Calls `success` with the offer's price in coins and in gems, followed by the
    // coins and the gems in its reward.
    void BuyTemporaryPack(const std::string& offerId, Success<int32_t, int32_t, int32_t, int32_t> success = {});
    // Makes sure that the player has at least `coins` coins, by buying the missing ones with gems.
    void ConvertGemsToPayCoins(int32_t coins, Success<> success = {});

    // The functions from here to LoadedProducts are about purchases with real money.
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
    // The second argument of `success` says whether the player already owned the card in the reward.
    void ClaimNewbieReward(Success<const PurchaseReward&, bool> success);
    // Claims the reward, but doesn't add it to the caches.
    void ClaimInviteFriendReward(Success<const PackRewardInfo&> success, Failure failure = {});
    void ClaimCommonReward(const std::string& rewardsTag, OnReward success, Failure failure = {});
    void ClaimLoseMatchAdsReward(const std::string& tourId, OnReward success, Failure failure = {});
    void ClaimPlayerRechargeReward(float target, OnReward success, Failure failure = {});
    void ClaimCDKReward(const std::string& cdKey, OnReward success, Failure failure = {});
    void RefreshPlayerRechargePromotion() { purchases->RefreshRecharge(); }

    // The next three functions are debugging aids.
    void DebugUpdateRecharge(float count);
    void RefreshAllOffer(Success<> success, Failure failure = {});
    void SpeedUpStoreAds();

private:
    // Requests the shop's deals and puts them into the cache. But if they are for a new day, calls BeginDay instead,
    // which then calls this function again. This second call gets the end of the new day as `knownDay`, so that it
    // doesn't call BeginDay again.
    void TakeShop(const Success<>& taken, Marrowvale::DateTime knownDay) const;
    void BeginDay(const Success<>& taken, Marrowvale::DateTime end) const;
    void Claim(const std::string& route, boost::json::object body, const char* failureMessage, OnReward success,
               Failure failure);
    std::string HighestTour() const;

    Purchases* const purchases;
    // Whether a refresh is in progress. Requests share this flag, because they can outlive the client.
    const std::shared_ptr<bool> isRefreshing = std::make_shared<bool>(false);
};

}  // namespace Metagame
