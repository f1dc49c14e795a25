#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Metagame {
struct PackRewardInfo;
enum class PassCardType : int32_t;
}  // namespace Metagame

namespace Analytics {

// An offer to buy coins with gems after a lost match.
struct DoubleDefeatOffer {
    std::string highestUnlockedTour;
    int32_t totalTrophies = 0;
    std::string tour;
    int32_t entryFee = 0;
    int32_t softCurrencyOffered = 0;
    int32_t price = 0;
};

struct CurrencyOffer {
    std::string highestUnlockedTour;
    int32_t totalTrophies = 0;
    std::string currencyOffered;
    int32_t amount = 0;
    std::string price;  // as formatted by the platform's store, such as "$4.99"
    std::string location;
};

// Analytics events about offers, rewards and changes to the player's balance.
class IRewardAnalytics {
public:
    using Reward = Metagame::PackRewardInfo;

    virtual ~IRewardAnalytics() = default;

    // Call the next three functions after the caches have been updated with the new balance. `kind` says why the
    // balance changed.
    virtual void CoinsVariation(int64_t delta, const std::string& kind) {}
    virtual void GemsVariation(int32_t delta, const std::string& kind) {}
    virtual void TrophiesVariation(int32_t balanceAfter, int32_t delta) {}
    virtual void ConvertedGemsToCoins(int32_t convertedSoftCurrency, int32_t missingSoftCurrency,
                                      int32_t hardCurrencyCost, const std::string& location) {}

    // Reports the coins and the gems in the reward as separate events: CoinsVariation and GemsVariation.
    virtual void ReceivedRewards(const Reward& reward, const std::string& location) {}
    virtual void ClickedGetFreeCoins() {}
    virtual void ClickedGetFreeStrings() {}
    virtual void WatchedStoreAds(const std::string& type, const Reward& reward) {}
    virtual void ClaimedLoseMatchAds(const std::string& tourId, const Reward& reward) {}
    virtual void ShowReturnReward() {}     // sent at most once per installation
    virtual void ClaimedReturnReward() {}  // sent at most once per installation
    virtual void ClaimPassCardReward(Metagame::PassCardType type, int32_t target, const std::string& rewardType) {}
    virtual void ConvertPassCardScore(Metagame::PassCardType type, int32_t currentScore, int32_t targetScore,
                                      int32_t cost) {}
    virtual void BuyPassCardVip(Metagame::PassCardType type) {}
    virtual void ClaimedRechargeReward(float target, const Reward& reward) {}
    virtual void ClaimedCDKReward(const Reward& reward) {}

    virtual void DoubleDefeatOfferPopUpShow(const DoubleDefeatOffer& offer) {}
    virtual void DoubleDefeatOfferPopUpClickSuccess(const DoubleDefeatOffer& offer) {}
    virtual void DoubleDefeatOfferPopUpClickFail(const DoubleDefeatOffer& offer, const std::string& reason) {}
    virtual void CurrencyOfferPopUpShow(const CurrencyOffer& offer) {}
    virtual void CurrencyOfferPopUpClick(const CurrencyOffer& offer, const std::vector<std::string>& offeredSkus,
                                         const std::string& clickedSku) {}
    // The number of coins or gems in the next two functions must include the promotion's bonus.
    virtual void PurcahsedSoftPromotion(const std::string& packId, int32_t softCurrency) {}
    virtual void PurchasedHardPormotion(const std::string& packId, int32_t hardCurrency) {}
    virtual void ClickedPromotionActivityIconButton(const std::string& eventId, const std::string& activityName) {}
    virtual void ClickedPromotionActivityPopupView(const std::string& eventId, const std::string& activityName) {}
};

}  // namespace Analytics
