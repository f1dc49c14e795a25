#pragma once

#include "metagame/caches/shop/PurchaseBroker.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/shop/wallet/IUIWalletViewController.h"

// How players pay. Who has enough pays at once; who has not is shown over the screen how he gets there, and taps again.
// The screens and the wallet must outlive the popups.
//
//   PayWithCoins(screens, *this, wallet, {.cost = pack.Price, .location = "Shop", .pay = [this] { Buy(); }});
namespace Marrowvale {

// Why a player has not paid, in the words of the analytics.
namespace NotPaid {
inline constexpr const char* RejectBuyWithGems = "RejectBuyWithGems";  // he keeps his gems
inline constexpr const char* NotEnoughGems = "NotEnoughGems";          // packs of gems are offered now
inline constexpr const char* FailedPurchaseGems = "FailedPurchaseGems";
}  // namespace NotPaid

// Gems may stand in for missing coins. Who lacks these too may buy some.
struct CoinPayment {
    using Missing = Metagame::PurchaseBroker::CurrencyValues;

    int32_t cost = 0;
    std::string location;  // for the analytics
    std::function<void()> pay;

    // With the gems that stand in. Without this they become coins, with which he pays when he taps again.
    std::function<void(const Missing&)> payWithGems = {};
    int32_t otherGems = 0;  // that the same thing costs besides
    std::string gemsReason = "GemsPromotionForShopPurchase";
    std::string conversionLocation = "PurchaseString";

    std::function<void(const std::string& why, const Missing&)> onNotPaid = {};
    // The first popup comes, and the last one has gone. The end comes once, however it goes.
    std::function<void()> onShort = {}, onEnd = {};
};
void PayWithCoins(UIViewControllerFactory& screens, UI::ViewController& screen, IUIWalletViewController& wallet,
                  const CoinPayment& payment);
// Only the popups, for somebody who is known to lack coins.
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
