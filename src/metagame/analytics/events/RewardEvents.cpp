/*
 * Reports currency and trophy movements, and the rewards, passes, offers and promotions around
 * them. Claims that carry a Reward go through ReceivedRewards, which sends one event per currency
 * the reward holds, labelled with its source. Coin and gem balances are read from player at
 * sending time, so a reward has to be credited before its claim is reported if BalanceAfter is to
 * include it. Offers are reported when shown and again when clicked, from the same builder.
 */
#include "metagame/analytics/AnalyticsText.h"
#include "metagame/analytics/AppAnalytics.h"

namespace Analytics {

using Metagame::PassCardType;

namespace {

// Any type other than LOGIN is reported as QUESTS, so a further PassCardType needs its own case
// here.
const char* NameOf(PassCardType type) { return type == PassCardType::LOGIN ? "LOGIN" : "QUESTS"; }

}  // namespace

// Only reports delta and doesn't apply it: with a wallet of 1200 after gaining 200, BalanceAfter
// is 1200 and Delta 200.
void AppAnalytics::CoinsVariation(int64_t delta, const std::string& kind) {
    SendEvent("SoftCurrencyVar", {{"BalanceAfter", player.SoftCurrency()},
                                  {"Delta", delta},
                                  {"Kind", kind},
                                  {"HighestUnlockedTour", HighestTour().TourNumber}});
}
void AppAnalytics::GemsVariation(int32_t delta, const std::string& kind) {
    SendEvent("HardCurrencyVar", {{"BalanceAfter", player.HardCurrency()},
                                  {"Delta", delta},
                                  {"Kind", kind},
                                  {"HighestUnlockedTour", HighestTour().TourNumber}});
}
void AppAnalytics::TrophiesVariation(int32_t balanceAfter, int32_t delta) {
    // Unlike the currency events, the balance is passed in, and the tour is the one held in match,
    // not the highest unlocked.
    SendEvent("TrophyVar", {{"BalanceAfter", balanceAfter}, {"Delta", delta}, {"Tour", match.tour}});
}
void AppAnalytics::ConvertedGemsToCoins(int32_t convertedSoftCurrency, int32_t missingSoftCurrency,
                                        int32_t hardCurrencyCost, const std::string& location) {
    SendEvent("ConvertedGemsToCoins", Parameters({{"Location", location}})
                                          .Add(Standing())
                                          .Add({{"PlayerLeague", league.Type()},
                                                {"Coins", convertedSoftCurrency},
                                                {"MissingCoins", missingSoftCurrency},
                                                {"GemsCost", hardCurrencyCost}}));
}

// Sends zero, one or two events: coins first, then gems, each only if the reward has that
// currency. location becomes their Kind, which tells sources such as StoreAds and cdk apart.
void AppAnalytics::ReceivedRewards(const Reward& reward, const std::string& location) {
    if (reward.HasSoftCurrency()) CoinsVariation(reward.SoftCurrency, location);
    if (reward.HasHardCurrency()) GemsVariation(reward.HardCurrency, location);
}

AppAnalytics::Parameters AppAnalytics::FreeReward() const {
    return {{"HighestUnlockedTour", HighestTour().TourId},
            {"TotalTrophies", player.Trophies()},
            {"PlayerHardCurrency", player.HardCurrency()},
            {"PlayerSoftCurrency", player.SoftCurrency()}};
}
void AppAnalytics::ClickedGetFreeCoins() { SendEvent("ClickedGetFreeCoins", FreeReward()); }
void AppAnalytics::ClickedGetFreeStrings() { SendEvent("ClickedGetFreeStrings", FreeReward()); }

void AppAnalytics::WatchedStoreAds(const std::string& type, const Reward& reward) {
    SendEvent("WatchedStoreAds", {{"AdsType", type}});
    ReceivedRewards(reward, "StoreAds");
}
void AppAnalytics::ClaimedLoseMatchAds(const std::string& tourId, const Reward& reward) {
    SendEvent("ClaimedLoseMatchAds", {{"tourId", tourId}});
    ReceivedRewards(reward, "LoseMatchAds");
}
void AppAnalytics::ShowReturnReward() { SendEvent("ShowReturnReward", {}, true); }
void AppAnalytics::ClaimedReturnReward() {
    SendEvent("ClaimedReturnReward", GetCommonParameters().Add({{"MatchCount", player.TotalMatches()}}), true);
}

void AppAnalytics::ClaimPassCardReward(PassCardType type, int32_t target, const std::string& rewardType) {
    SendEvent("ClaimPassCardReward", {{"Type", NameOf(type)}, {"Target", target}, {"RewardType", rewardType}});
}
void AppAnalytics::ConvertPassCardScore(PassCardType type, int32_t currentScore, int32_t targetScore, int32_t cost) {
    SendEvent("ConvertPassCardScore",
              {{"Type", NameOf(type)}, {"CurrentScore", currentScore}, {"TargetScore", targetScore}, {"Cost", cost}});
}
void AppAnalytics::BuyPassCardVip(PassCardType type) { SendEvent("BuyPassCardVip", {{"Type", NameOf(type)}}); }

void AppAnalytics::ClaimedRechargeReward(float target, const Reward& reward) {
    ReceivedRewards(reward, "rechargeReward");
    // The target becomes part of the event name, so different target texts give separate events.
    // Here the currency events go out before the claim, the reverse of the ad rewards.
    SendEvent("ClaimedRechargeReward_" + Plain(target));
}
// Sends no event of its own, so a reward with neither currency leaves no trace.
void AppAnalytics::ClaimedCDKReward(const Reward& reward) { ReceivedRewards(reward, "cdk"); }

// Tour, trophies and price are taken from the offer as it was filled in, while both balances are
// read from player on each call. If the wallet changes between showing and clicking, the two
// events show different balances for one offer.
AppAnalytics::Parameters AppAnalytics::Offer(const DoubleDefeatOffer& offer) const {
    return {{"HighestUnlockedTour", offer.highestUnlockedTour},
            {"TotalTrophies", offer.totalTrophies},
            {"PlayerHardCurrency", player.HardCurrency()},
            {"PlayerSoftCurrency", player.SoftCurrency()},
            {"Tour", offer.tour},
            {"EntryFee", offer.entryFee},
            {"SoftCurrencyOffered", offer.softCurrencyOffered},
            {"Price", offer.price}};
}
void AppAnalytics::DoubleDefeatOfferPopUpShow(const DoubleDefeatOffer& offer) {
    SendEvent("DoubleDefeatOfferPopUpShow", Offer(offer));
}
void AppAnalytics::DoubleDefeatOfferPopUpClickSuccess(const DoubleDefeatOffer& offer) {
    SendEvent("DoubleDefeatOfferPopUpClick", Offer(offer).Add({{"Successful", true}}));
}
void AppAnalytics::DoubleDefeatOfferPopUpClickFail(const DoubleDefeatOffer& offer, const std::string& reason) {
    // Success and failure share the event name and are split by Successful; Reason is present only
    // on failure.
    SendEvent("DoubleDefeatOfferPopUpClick", Offer(offer).Add({{"Reason", reason}, {"Successful", false}}));
}

// Overload for currency offers, with the same split between offer data and live balances. Mind the
// keys: amount is sent as Currency, and currencyOffered as CurrencyOffered.
AppAnalytics::Parameters AppAnalytics::Offer(const CurrencyOffer& offer) const {
    return {{"HighestUnlockedTour", offer.highestUnlockedTour},
            {"TotalTrophies", offer.totalTrophies},
            {"PlayerHardCurrency", player.HardCurrency()},
            {"PlayerSoftCurrency", player.SoftCurrency()},
            {"CurrencyOffered", offer.currencyOffered},
            {"Currency", offer.amount},
            {"Price", offer.price},
            {"Location", offer.location}};
}
void AppAnalytics::CurrencyOfferPopUpShow(const CurrencyOffer& offer) {
    SendEvent("CurrencyOfferPopUpShow", Offer(offer));
}
void AppAnalytics::CurrencyOfferPopUpClick(const CurrencyOffer& offer, const std::vector<std::string>& offeredSkus,
                                           const std::string& clickedSku) {
    SendEvent("CurrencyOfferPopUpClick",
              Offer(offer).Add({{"OfferedSkus", Stringfy(offeredSkus)}, {"ClickedSku", clickedSku}}));
}

void AppAnalytics::PurcahsedSoftPromotion(const std::string& packId, int32_t softCurrency) {
    // Sends the promotion's own event without calling CoinsVariation, so no SoftCurrencyVar comes
    // from here.
    SendEvent("PurchasedSoftPromotion", {{"Delta", softCurrency}, {"packId", packId}});
}
void AppAnalytics::PurchasedHardPormotion(const std::string& packId, int32_t hardCurrency) {
    SendEvent("PurchasedHardPromotion", {{"Delta", hardCurrency}, {"packId", packId}});
}
void AppAnalytics::ClickedPromotionActivityIconButton(const std::string& eventId, const std::string& activityName) {
    // The caller's eventId is the event name itself. Popup clicks are forwarded here too, so they
    // can be told from icon clicks only if the callers pass different ids.
    SendEvent(eventId, GetCommonParameters().Add({{"ActivityName", activityName}}));
}
void AppAnalytics::ClickedPromotionActivityPopupView(const std::string& eventId, const std::string& activityName) {
    ClickedPromotionActivityIconButton(eventId, activityName);
}

}  // namespace Analytics
