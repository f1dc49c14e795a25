#pragma once

#include <limits>

#include "backend/topics/passes/PassCards.h"
#include "backend/topics/shop/LocalStore.h"
#include "platform/data/Fields.h"

namespace Backend {

// Sells packs to players for coins, gems or real money.
class Shop {
public:
    Shop(const Services& services, PassCards& passes, const LocalStore& store);

private:
    using Body = Routes::Body;

    struct DealsOfDay {
        std::string day;
        std::vector<std::string> deals;                     // ids of the packs on sale
        Utils::OrderedMap<std::string, int32_t> purchases;  // how often each was bought
        // The player's most trophies when the deals were chosen. Older versions of the back-end didn't save this. With
        // the default, no cards are added to the deals from before the update.
        int32_t maxTrophies = std::numeric_limits<int32_t>::max();

        FIELDS(day, deals, purchases, maxTrophies)
    };
    struct Spending {
        std::string rechargePeriod;
        float recharge = 0.0f;  // the dollars that were paid in this period
        std::vector<float> receivedRecharges;

        FIELDS(rechargePeriod, recharge, receivedRecharges)
    };
    struct Note : DealsOfDay, Spending {
        static constexpr const char* Topic = "shop";
        // The deals of the previous day, and the spending in the previous period. Late requests might still refer to
        // them. They become the current ones again if the back-end's clock was ahead and has been corrected.
        DealsOfDay former;
        Spending formerSpending;
        std::vector<std::string> once;  // bought packs that are sold only once

        template <class Self, class Visitor>
        static void Describe(Self& self, Visitor&& visit) {
            DealsOfDay::Describe(self, visit);
            Spending::Describe(self, visit);
            visit("former", self.former);
            visit("formerSpending", self.formerSpending);
            visit("once", self.once);
        }
    };

    Reply GetStore(const Player& player, const Body& body);
    Reply BuyPack(Player& player, const Body& body);
    Reply ConvertGems(Player& player, const Body& body);
    Reply ClaimTourReward(Player& player, const Body& body);
    Reply RedeemReceipt(const Player& payer, const Body& body);
    Reply GetPromotions(const Player& player, const Body& body);
    Reply GetRecharge(const Player& player, const Body& body);
    Reply ClaimRecharge(Player& player, const Body& body);
    Reply SetRecharge(const Player& player, const Body& body);
    Reply RenewOffers(const Player& player, const Body& body);

    Reply BuyDeal(Player& player, const ShopPack& pack, Marrowvale::DateTime seenAt);
    Reply BuyCoins(Player& player, const ShopPack& pack, Marrowvale::DateTime seenAt);
    Reply BuyConsumable(Player& player, const ShopPack& pack, Marrowvale::DateTime seenAt);
    Reply Sell(Player& player, const Metagame::BuyInfo& price, const Metagame::PackRewardInfo& reward) const;

    Note Recall(const Player& player, const DailyConfigs& today) const;

    const Services& services;
    PassCards& passes;
    const LocalStore& store;
};

}  // namespace Backend
