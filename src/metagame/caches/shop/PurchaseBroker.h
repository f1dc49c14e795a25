#pragma once

#include <functional>

#include "metagame/caches/account/IPlayerCacheReadonly.h"
#include "metagame/caches/shop/IPlayerShopCacheReadonly.h"

namespace Metagame {

// Tells, before anything is asked of the back-end, whether the player can pay and what he lacks. Screens make
// one for each purchase.
class PurchaseBroker {
public:
    PurchaseBroker(const IPlayerCacheReadonly& player, const IPlayerShopCacheReadonly& shop)
        : player(player), shop(shop) {}

    bool HasSoftCurrency(int32_t cost) const { return player.SoftCurrency() >= cost; }
    bool HasHardCurrency(int32_t cost) const { return player.HardCurrency() >= cost; }

    // Gems may stand in for missing coins. What is missing is negative where there is more than enough.
    struct CurrencyValues {
        int32_t actualSoftCost;  // all his coins
        int32_t gemsCost;        // for the missing coins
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
