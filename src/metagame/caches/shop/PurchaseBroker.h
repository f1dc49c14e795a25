#pragma once

#include <functional>

#include "metagame/caches/account/IPlayerCacheReadonly.h"
#include "metagame/caches/shop/IPlayerShopCacheReadonly.h"

namespace Metagame {

// Checks whether the player can pay a price, and how many coins or gems are missing. Screens use this before they send
// a purchase to the back-end.
class PurchaseBroker {
public:
    PurchaseBroker(const IPlayerCacheReadonly& player, const IPlayerShopCacheReadonly& shop)
        : player(player), shop(shop) {}

    bool HasSoftCurrency(int32_t cost) const { return player.SoftCurrency() >= cost; }
    bool HasHardCurrency(int32_t cost) const { return player.HardCurrency() >= cost; }

    // How a player who has too few coins can pay a price in coins: with all of their coins, and with gems for the rest.
    // missingCoins and missingGems say how many coins and gems the player lacks. A negative number means that they have
    // more than enough.
    struct CurrencyValues {
        int32_t actualSoftCost;  // all coins that the player has
        int32_t gemsCost;        // the price of the missing coins in gems
        int32_t missingCoins;
        int32_t missingGems;
    };
    CurrencyValues CalculateCurrencyValues(int32_t cost) const;
    bool CanBuyOrCompleteWithHardCurrency(int32_t cost) const;

    void ShopPurchaseWithSoftCurrency(int32_t cost, const std::function<void()>& success,
                                      const std::function<void(const CurrencyValues&)>& completeWithHardCurrency) const;
    void ShopPurchaseWithHardCurrency(int32_t cost, const std::function<void()>& success,
                                      const std::function<void(int32_t missingGems)>& completeWithIap) const;

private:
    const IPlayerCacheReadonly& player;
    const IPlayerShopCacheReadonly& shop;
};

}  // namespace Metagame
