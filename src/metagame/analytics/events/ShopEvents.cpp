/*
 * Reports shop purchases, cancelled purchases, gifts, store visits and the prompts about strings.
 * The purchase and cancel methods all go through BuyItem, which adds the common price, location
 * and progress fields to what the caller supplies, so one event name covers both outcomes and the
 * Successful and Kind parameters tell them apart. Some actions send further events after the main
 * one, for a card or for a change in currency. The strings events start from a shared base list of
 * balances and progress, to which each adds its own details if it has some.
 */
#include "metagame/analytics/AnalyticsText.h"
#include "metagame/analytics/AppAnalytics.h"

namespace Analytics {

// Sends the one event used for completed and cancelled purchases alike. It does not know the
// outcome, so each caller must put Successful and Kind into parameters. The list is taken by
// value, so the additions here do not reach the caller's copy. Soft price comes before hard price
// in the arguments; both are int32_t, so swapping them would compile and silently send the wrong
// prices.
void AppAnalytics::BuyItem(Parameters parameters, const std::string& itemId, int32_t softPrice, int32_t hardPrice,
                           const std::string& location) const {
    SendEvent("BuyItem", parameters
                             .Add({{"ItemId", itemId},
                                   {"PriceHard", hardPrice},
                                   {"PriceSoft", softPrice},
                                   {"Location", location},
                                   {"HighestUnlockedTour", HighestTour().TourNumber}})
                             .Add(PlayerLeague()));
}

// The two costs are used twice: once for the currency change parameters and once as the item's
// price. Both calls take soft before hard.
void AppAnalytics::BuyUpgrade(const std::string& itemId, int32_t softCurrencyCost, int32_t hardCurrencyCost,
                              const std::string& location) {
    BuyItem(Parameters({{"Kind", "Upgrade"}, {"Successful", true}})
                .Add(AddCurrencyChangeParameters(softCurrencyCost, hardCurrencyCost)),
            itemId, softCurrencyCost, hardCurrencyCost, location);
}
// Cards are priced in hard currency only, so the soft amount is passed as 0 in both places. With a
// cost of 50, the event has PriceSoft 0 and PriceHard 50.
void AppAnalytics::BuyCard(const std::string& itemId, int32_t hardCurrencyCost, const std::string& location,
                           bool isNewCard) {
    BuyItem(Parameters({{"IsNewCard", isNewCard}, {"Kind", "Card"}, {"Successful", true}})
                .Add(AddCurrencyChangeParameters(0, hardCurrencyCost)),
            itemId, 0, hardCurrencyCost, location);
    // The card event follows the purchase event and gets only the source and location, not the
    // item id.
    SendCard("BuyOnShop", location);
}
// Here the price is in soft currency and the hard amount is 0, the reverse of BuyCard. It also
// sends a second event for the card.
void AppAnalytics::BuyConsumable(const std::string& itemId, int32_t softCurrencyCost, const std::string& location,
                                 bool isNewCard) {
    BuyItem(Parameters({{"IsNewCard", isNewCard}, {"Kind", "Consumable"}, {"Successful", true}})
                .Add(AddCurrencyChangeParameters(softCurrencyCost, 0)),
            itemId, softCurrencyCost, 0, location);
    SendCard("BuyOnShop", location);
}
// Coins are bought with hard currency and reported with the Kind "Gold". No card event follows.
void AppAnalytics::BuyCoins(const std::string& itemId, int32_t hardCurrencyCost, const std::string& location) {
    BuyItem(Parameters({{"Kind", "Gold"}, {"Successful", true}}).Add(AddCurrencyChangeParameters(0, hardCurrencyCost)),
            itemId, 0, hardCurrencyCost, location);
}
// Both prices and both currency changes are 0, because no in-game price is passed in for gems. The
// item id is what tells one gem purchase from another.
void AppAnalytics::BuyGems(const std::string& itemId, const std::string& location) {
    BuyItem(Parameters({{"Kind", "Gems"}, {"Successful", true}}).Add(AddCurrencyChangeParameters(0, 0)), itemId, 0, 0,
            location);
}

// The cancel methods send Successful as false with a Reason, and leave out the currency change
// parameters that the completed purchases add. The price that would have been paid is still sent.
void AppAnalytics::CancelBuyUpgrade(const std::string& itemId, int32_t softCurrencyCost, int32_t hardCurrencyCost,
                                    const std::string& reason, const std::string& location) {
    BuyItem({{"Kind", "Upgrade"}, {"Successful", false}, {"Reason", reason}}, itemId, softCurrencyCost,
            hardCurrencyCost, location);
}
void AppAnalytics::CancelBuyCard(const std::string& itemId, int32_t hardCurrencyCost, const std::string& reason,
                                 const std::string& location) {
    // IsNewCard is fixed to false, since the method is not told about the card. It keeps the same
    // key present as in the completed purchase.
    BuyItem({{"IsNewCard", false}, {"Kind", "Card"}, {"Successful", false}, {"Reason", reason}}, itemId, 0,
            hardCurrencyCost, location);
}
void AppAnalytics::CancelBuyConsumable(const std::string& itemId, int32_t hardCurrencyCost, const std::string& reason,
                                       const std::string& location) {
    BuyItem({{"IsNewCard", false}, {"Kind", "Consumable"}, {"Successful", false}, {"Reason", reason}}, itemId, 0,
            hardCurrencyCost, location);
}
void AppAnalytics::CancelBuyCoins(const std::string& itemId, int32_t hardCurrencyCost, const std::string& reason,
                                  const std::string& location) {
    BuyItem({{"Kind", "Gold"}, {"Successful", false}, {"Reason", reason}}, itemId, 0, hardCurrencyCost, location);
}

void AppAnalytics::ClaimFreeGift(int32_t softCurrency, int32_t hardCurrency, const std::string& itemId,
                                 const std::string& chestKey) {
    SendEvent("ClaimFreeGift", {{"SoftCurrency", softCurrency},
                                {"HardCurrency", hardCurrency},
                                {"ItemId", itemId},
                                {"Chest", chestKey},
                                {"Kind", "ShopFreeGift"}});
}
// The same text serves as source and location, and it matches the Kind sent by ClaimFreeGift.
void AppAnalytics::GiftCardVar() { SendCard("ShopFreeGift", "ShopFreeGift"); }
void AppAnalytics::StoreContents() { SendEvent("StoreContents", GetStoreParameters()); }
void AppAnalytics::EnteredStore(const std::string& location) {
    // Holds the same store parameters as StoreContents, with the location added at the end.
    SendEvent("EnteredStore", GetStoreParameters().Add({{"Location", location}}));
}
void AppAnalytics::ForceRefreshStore(int32_t cost, int32_t count) {
    SendEvent("ForceRefreshStore", {{"Cost", cost}, {"Count", count}});
}
// Sends one to three events. The first holds the player's balances at the time of the call, not
// the size of the prize. The prize amounts go out in the currency variation events that follow.
void AppAnalytics::ClaimUnlockTourRewards(int32_t tourNumber, const Metagame::PurchaseReward& prize) {
    SendEvent("ClaimUnlockTourRewards", {{"Tour", tourNumber},
                                         {"SoftCurrency", player.SoftCurrency()},
                                         {"HardCurrency", player.HardCurrency()},
                                         {"TotalMatches", player.TotalMatches()}});
    const Reward& reward = prize.PackReward;
    // Each currency is checked on its own, so a reward with only soft currency sends just the
    // coins variation after the main event.
    if (reward.HasHardCurrency()) GemsVariation(reward.HardCurrency, "claimUnlockTourReward");
    if (reward.HasSoftCurrency()) CoinsVariation(reward.SoftCurrency, "claimUnlockTourReward");
}

// Common start for the strings events. It returns a fresh list each time, so callers can add to it
// freely.
AppAnalytics::Parameters AppAnalytics::CreateStringsBaseEventParameters(const std::string& location) const {
    Parameters parameters = {{"PlayerHardCurrency", player.HardCurrency()},
                             {"PlayerSoftCurrency", player.SoftCurrency()},
                             {"HighestUnlockedTour", HighestTour().TourId}};
    // With an empty location the key is left out instead of being sent with an empty value.
    if (!location.empty()) parameters.Add({{"Location", location}});
    return parameters;
}
void AppAnalytics::SendNoStringsPopUpShow(const std::string& location, const std::string& ranOutId,
                                          const std::string& recommendedId) {
    SendEvent("NoStringsPopUpShow", CreateStringsBaseEventParameters(location).Add(
                                        {{"RanOutString", ranOutId}, {"RecommendedString", recommendedId}}));
}
void AppAnalytics::SendNoStringsPopUpClick(const std::string& location, int32_t hardCurrencyCost,
                                           const std::string& ranOutId, const std::string& recommendedId) {
    SendEvent("NoStringsPopUpClick",
              CreateStringsBaseEventParameters(location).Add(
                  {{"PriceHard", hardCurrencyCost}, {"RanOutString", ranOutId}, {"RecommendedString", recommendedId}}));
}
void AppAnalytics::SendNoStringsPopUpClose(const std::string& location, const std::string& ranOutId,
                                           const std::string& recommendedId) {
    SendEvent("NoStringsPopUpClose", CreateStringsBaseEventParameters(location).Add(
                                         {{"RanOutString", ranOutId}, {"RecommendedString", recommendedId}}));
}
void AppAnalytics::SendFreeStringsBannerShow(const std::string& location, const std::string& itemId, int32_t quantity) {
    // The item id and quantity are folded into a single text parameter. The banner's show and
    // click events build it in the same way, so the two can be matched.
    SendEvent("FreeStringsBannerShow", CreateStringsBaseEventParameters(location).Add(
                                           {{"Content", StringfyShopCardsInfo({{itemId, quantity}})}}));
}
void AppAnalytics::SendFreeStringsBannerClick(const std::string& location, const std::string& itemId,
                                              int32_t quantity) {
    SendEvent("FreeStringsBannerClick", CreateStringsBaseEventParameters(location).Add(
                                            {{"Content", StringfyShopCardsInfo({{itemId, quantity}})}}));
}
void AppAnalytics::SendNylonStringsThreshold() {
    SendEvent("NylonStringsThreshold", CreateStringsBaseEventParameters());
}
void AppAnalytics::SendTotalStringsThreshold() {
    SendEvent("TotalStringsThreshold", CreateStringsBaseEventParameters());
}
void AppAnalytics::SendPlayerHasNoStrings() { SendEvent("PlayerHasNoStrings", CreateStringsBaseEventParameters()); }

}  // namespace Analytics
