/*
 * Compares prices with the player's balance and reports the shortfall through callbacks, without
 * deducting anything itself.
 */
#include "metagame/caches/shop/PurchaseBroker.h"

#include "model/text/MetagameUtil.h"

namespace Metagame {

// If a price is 500 coins and the player has 300, missingCoins is 200. Should those convert to 5
// gems and the player own 8, missingGems is -3.
PurchaseBroker::CurrencyValues PurchaseBroker::CalculateCurrencyValues(int32_t cost) const {
    const int64_t missing = cost - player.SoftCurrency();
    const int32_t gems = MetagameUtil::ConvertSoftCurrencyToHardCurrency(shop.CoinsPerGem(), missing);
    return {static_cast<int32_t>(player.SoftCurrency()), gems, static_cast<int32_t>(missing),
            gems - player.HardCurrency()};
}

bool PurchaseBroker::CanBuyOrCompleteWithHardCurrency(int32_t cost) const {
    // Enough coins settle the question without a conversion; otherwise the gems must cover the
    // rest.
    return HasSoftCurrency(cost) || CalculateCurrencyValues(cost).missingGems < 1;
}

void PurchaseBroker::ShopPurchaseWithSoftCurrency(
    int32_t cost, const std::function<void()>& success,
    const std::function<void(const CurrencyValues&)>& completeWithHardCurrency) const {
    // Exactly one callback runs, before this function returns.
    if (HasSoftCurrency(cost)) {
        success();
    } else {
        completeWithHardCurrency(CalculateCurrencyValues(cost));
    }
}

void PurchaseBroker::ShopPurchaseWithHardCurrency(int32_t cost, const std::function<void()>& success,
                                                  const std::function<void(int32_t)>& completeWithIap) const {
    if (HasHardCurrency(cost)) {
        success();
    } else {
        completeWithIap(cost - player.HardCurrency());
    }
}

}  // namespace Metagame
