#pragma once

#include <boost/json/fwd.hpp>

#include "model/shop/BuyInfo.h"
#include "model/shop/PackRewardInfo.h"

namespace Metagame {

// A pack that players can buy in the shop.
struct PurchasePackData {
    std::string Id;
    std::string NameKey;
    std::string MinTour;
    Metagame::BuyInfo BuyInfo;
    PackRewardInfo Reward;
    int32_t OriginalValue = 0;  // price in US cents, if it costs real money
    std::string PackBadget;     // text key of the badge on the pack

    static PurchasePackData FromJson(const boost::json::object& packInfo);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("packId", self.Id);
        visit("name", self.NameKey);
        visit("minTour", self.MinTour);
        visit("buyInfo", self.BuyInfo);
        visit("reward", self.Reward);
        visit("originalValue", self.OriginalValue);
        visit("packBadget", self.PackBadget);
    }
};

// A card that the shop offers for a limited time. Each purchase raises its price.
struct PlayerStoreDeal {
    PackRewardInfo Reward;
    std::string PackId;
    int32_t Cost = 0;  // 0 if the card is a gift
    std::string MinTour;
    int32_t PriceDelta = 0;
    int32_t PurchaseInitialPrice = 0;
    int32_t PurchaseLimit = 0;
    int32_t LockedMultiplier = 0;  // the price is multiplied by this if the player doesn't own the card yet
    int32_t PurchaseCount = 0;

    // Reads an entry of "itemPacks" in the back-end's response.
    static PlayerStoreDeal FromJson(const boost::json::object& entry);

    bool IsGift() const { return Cost == 0; }
    bool IsAvailable() const { return PurchaseCount < PurchaseLimit; }
    // Returns the price in gems. `unlocked` says whether the player already owns the card.
    int32_t ItemCost(bool unlocked) const;
};

}  // namespace Metagame
