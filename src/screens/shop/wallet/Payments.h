#pragma once

#include "metagame/caches/shop/PurchaseBroker.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/shop/wallet/IUIWalletViewController.h"

// Functions with which players pay for something. If the player has enough, `pay` is called at once. Otherwise, popups
// above the screen offer the missing coins or gems, and the player must tap the price again. The screens and the wallet
// must outlive these popups.
//
//   PayWithCoins(screens, *this, wallet, {.cost = pack.Price, .location = "Shop", .pay = [this] { Buy(); }});
namespace Marrowvale {

// The reasons why a player hasn't paid, as they are reported to the analytics.
namespace NotPaid {
inline constexpr const char* RejectBuyWithGems = "RejectBuyWithGems";  // the player prefers to keep their gems
inline constexpr const char* NotEnoughGems = "NotEnoughGems";          // the player is offered packs of gems now
inline constexpr const char* FailedPurchaseGems = "FailedPurchaseGems";
}  // namespace NotPaid

// A payment in coins. The player can replace missing coins with gems, and buy gems if these are missing, too.
struct CoinPayment {
    using Missing = Metagame::PurchaseBroker::CurrencyValues;

    int32_t cost = 0;
    std::string location;  // for the analytics
    std::function<void()> pay;

    // Pays with gems in place of the missing coins. If this is empty, the gems are converted to coins, and the player
    // must tap the price again.
    std::function<void(const Missing&)> payWithGems = {};
    int32_t otherGems = 0;  // gems that the purchase costs in addition to the coins
    std::string gemsReason = "GemsPromotionForShopPurchase";
    std::string conversionLocation = "PurchaseString";

    std::function<void(const std::string& why, const Missing&)> onNotPaid = {};
    // onShort is called before the first popup opens. onEnd is called once after the last popup has closed, whatever
    // the player has chosen.
    std::function<void()> onShort = {}, onEnd = {};
};
void PayWithCoins(UIViewControllerFactory& screens, UI::ViewController& screen, IUIWalletViewController& wallet,
                  const CoinPayment& payment);
// Only opens the popups, for a player who is already known to have too few coins.
void OfferMissingCoins(UIViewControllerFactory& screens, UI::ViewController& screen, IUIWalletViewController& wallet,
                       const CoinPayment::Missing& missing, const CoinPayment& payment);

struct GemPayment {
    int32_t cost = 0;
    std::string location;
    std::function<void()> pay;

    std::string reason = "GemsPromotionForShopPurchase";
    std::function<void(const std::string& why)> onNotPaid = {};
    std::function<void()> onEnd = {};
};
void PayWithGems(UIViewControllerFactory& screens, UI::ViewController& screen, IUIWalletViewController& wallet,
                 const GemPayment& payment);

}  // namespace Marrowvale
