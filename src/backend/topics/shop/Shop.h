#pragma once

#include "backend/topics/passes/PassCards.h"
#include "backend/topics/shop/LocalStore.h"
#include "platform/data/Fields.h"

namespace Backend {

// What players buy, with coins, gems and money.
class Shop {
public:
    Shop(const Services& services, PassCards& passes, const LocalStore& store);

private:
    using Body = Routes::Body;

    struct DealsOfDay {
        std::string day;
        std::vector<std::string> deals;                     // the cards that are on sale
        Utils::OrderedMap<std::string, int32_t> purchases;  // of them

        FIELDS(day, deals, purchases)
    };
    struct Note : DealsOfDay {
        static constexpr const char* Topic = "shop";
        DealsOfDay former;              // may still be asked for
        std::vector<std::string> once;  // packs that are sold once, and were
        std::string rechargePeriod;
        float recharge = 0.0f;  // what he has paid in it, in dollars
        std::vector<float> receivedRecharges;

        FIELDS_AFTER(DealsOfDay, former, once, rechargePeriod, recharge, receivedRecharges)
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
    Reply BuySkin(Player& player, const ShopPack& pack, const DailyConfigs& today);
    Reply BuyTickets(Player& player, const ShopPack& pack, const DailyConfigs& today);

    Note Recall(const Player& player, const DailyConfigs& today) const;

    const Services& services;
    PassCards& passes;
    const LocalStore& store;
};

}  // namespace Backend
