#pragma once

#include "metagame/caches/shop/PurchaseBroker.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/shop/wallet/IUIWalletViewController.h"

// Functions for payments. If the player has enough coins or gems, `pay` is called immediately. Otherwise, popups above
// the screen offer the missing coins or gems, and the player must tap the price again afterwards. `screens` and
// `wallet` must outlive these popups.
//
//   PayWithCoins(screens, *this, wallet, {.cost = pack.Price, .location = "Shop", .pay = [this] { Buy(); }});
namespace Marrowvale {

// The reasons why a player hasn't paid. They are reported to the analytics.
namespace NotPaid {
inline constexpr const char* RejectBuyWithGems = "RejectBuyWithGems";  // the player doesn't want to spend gems
inline constexpr const char* NotEnoughGems = "NotEnoughGems";          // the player now sees an offer of gems
inline constexpr const char* FailedPurchaseGems = "FailedPurchaseGems";
}  // namespace NotPaid

// A payment in coins. A player with too few coins can pay the missing part with gems. If they also have too few gems,
// they can buy some.
struct CoinPayment {
    using Missing = Metagame::PurchaseBroker::CurrencyValues;

    int32_t cost = 0;
    std::string location;  // for the analytics
    std::function<void()> pay;

    // Called if the player agrees to pay gems for the missing coins. If this callback is empty, the gems are exchanged
    // for coins, and the player must tap the price again.
    std::function<void(const Missing&)> payWithGems = {};
    int32_t otherGems = 0;  // gems that the purchase costs in addition to the coins
    std::string gemsReason = "GemsPromotionForShopPurchase";
    std::string conversionLocation = "PurchaseString";

    std::function<void(const std::string& why, const Missing&)> onNotPaid = {};
    // onShort is called before the first popup about missing coins opens. onEnd is called once after the last popup has
    // closed, whatever the player has chosen.
    std::function<void()> onShort = {}, onEnd = {};
};
void PayWithCoins(UIViewControllerFactory& screens, UI::ViewController& screen, IUIWalletViewController& wallet,
                  const CoinPayment& payment);
// Opens the popups about missing coins, for a player who is already known to have too few.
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
