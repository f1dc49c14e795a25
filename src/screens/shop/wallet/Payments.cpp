#include "screens/shop/wallet/Payments.h"

#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/shop/wallet/WalletScreens.h"

namespace Marrowvale {

namespace {

Metagame::PurchaseBroker BrokerOf(const ScreenServices& services) {
    return {services.caches.PlayerCache, services.caches.PlayerShopCache};
}

// Calls one of a payment's callbacks, unless it's empty.
template <class... Args>
void Tell(const std::function<void(Args...)>& callback, std::type_identity_t<Args>... args) {
    if (callback) callback(args...);
}

void ConvertGems(const ScreenServices& services, const CoinPayment::Missing& missing, const CoinPayment& payment) {
    const int32_t cost = missing.actualSoftCost + missing.missingCoins;
    services.clients.CreateMetagameShopClient()->ConvertGemsToPayCoins(
        cost, [&analytics = services.analytics, cost, missing, payment] {
            analytics.ConvertedGemsToCoins(cost, missing.missingCoins, missing.gemsCost, payment.conversionLocation);
            Tell(payment.onEnd);
        });
}

}  // namespace

void PayWithCoins(UIViewControllerFactory& screens, UI::ViewController& screen, IUIWalletViewController& wallet,
                  const CoinPayment& payment) {
    BrokerOf(screens.services).ShopPurchaseWithSoftCurrency(payment.cost, payment.pay, [&](const auto& missing) {
        OfferMissingCoins(screens, screen, wallet, missing, payment);
    });
}

void OfferMissingCoins(UIViewControllerFactory& screens, UI::ViewController& screen, IUIWalletViewController& wallet,
                       const CoinPayment::Missing& missing, const CoinPayment& payment) {
    const auto refuse = [missing, payment] {
        Tell(payment.onNotPaid, NotPaid::RejectBuyWithGems, missing);
        Tell(payment.onEnd);
    };
    const auto purchase = [&screens, &wallet, missing, payment, owner = Platform::Ref<UI::ViewController>(&screen)] {
        if (!owner) return;
        const int32_t missingGems = missing.missingGems + payment.otherGems;
        if (missingGems > 0) {
            Tell(payment.onNotPaid, NotPaid::NotEnoughGems, missing);
            const auto fail = [missing, payment] { Tell(payment.onNotPaid, NotPaid::FailedPurchaseGems, missing); };
            return owner->PresentViewController(screens.Create(
                GemsPromotionRequest{missingGems, payment.location, wallet, payment.onEnd, payment.gemsReason, fail}));
        }
        if (!payment.payWithGems) return ConvertGems(screens.services, missing, payment);
        payment.payWithGems(missing);
        Tell(payment.onEnd);
    };
    Tell(payment.onShort);
    screen.PresentViewController(
        screens.Create(BuyCoinsRequest{missing.missingCoins, missing.gemsCost, purchase, refuse, &wallet}));
}

void PayWithGems(UIViewControllerFactory& screens, UI::ViewController& screen, IUIWalletViewController& wallet,
                 const GemPayment& payment) {
    BrokerOf(screens.services).ShopPurchaseWithHardCurrency(payment.cost, payment.pay, [&](int32_t missingGems) {
        Tell(payment.onNotPaid, NotPaid::NotEnoughGems);
        const auto fail = [payment] { Tell(payment.onNotPaid, NotPaid::FailedPurchaseGems); };
        screen.PresentViewController(screens.Create(
            GemsPromotionRequest{missingGems, payment.location, wallet, payment.onEnd, payment.reason, fail}));
    });
}

}  // namespace Marrowvale
