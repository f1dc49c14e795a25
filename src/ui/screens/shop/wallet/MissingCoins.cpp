/*
 * Leads a player who is short of coins or gems through the popups that offer them. The coins popup
 * comes first; on purchase it goes on to the gems popup if gems are lacking too, or else converts
 * gems into coins.
 */
#include "ui/screens/shop/wallet/MissingCoins.h"

#include "metagame/clients/ClientFactory.h"
#include "metagame/clients/shop/ShopClient.h"
#include "ui/screens/shop/wallet/WalletScreens.h"

namespace Marrowvale {

void OfferMissingCoins(UIViewControllerFactory& screens, UI::ViewController& screen, IUIWalletViewController& wallet,
                       const Metagame::PurchaseBroker::CurrencyValues& missing, const std::string& location,
                       std::function<void()> onEnd) {
    // Runs later, from the popup's button, so the values are copied. screens and wallet are
    // references and must outlive the popup. The screen is held as a Ref, which can be tested
    // before use.
    const auto purchase = [&screens, &wallet, missing, location, onEnd,
                           owner = Platform::Ref<UI::ViewController>(&screen)] {
        if (missing.missingGems > 0) {
            if (owner) OfferMissingGems(screens, *owner, wallet, missing.missingGems, location, onEnd);
            return;
        }
        // With an actualSoftCost of 300 and 200 missing coins, 500 is passed here and 500 and 200
        // to the analytics.
        screens.services.clients.CreateMetagameShopClient()->ConvertGemsToPayCoins(
            missing.actualSoftCost + missing.missingCoins, [&analytics = screens.services.analytics, missing, onEnd] {
                analytics.ConvertedGemsToCoins(missing.actualSoftCost + missing.missingCoins, missing.missingCoins,
                                               missing.gemsCost, "PurchaseString");
                onEnd();
            });
    };
    // onEnd is given twice: within purchase, and for closing without buying.
    screen.PresentViewController(
        screens.Create(BuyCoinsRequest{missing.missingCoins, missing.gemsCost, purchase, onEnd}));
}

void OfferMissingGems(UIViewControllerFactory& screens, UI::ViewController& screen, IUIWalletViewController& wallet,
                      int32_t missingGems, const std::string& location, std::function<void()> onEnd,
                      const std::string& reason) {
    screen.PresentViewController(
        screens.Create(GemsPromotionRequest{missingGems, location, wallet, std::move(onEnd), reason}));
}

}  // namespace Marrowvale
