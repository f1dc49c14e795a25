#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class IUIWalletViewController;
class UIViewControllerFactory;
class UIWalletViewController;

// Creates a wallet, which is a bar that shows the player's coins, gems and trophies.
struct WalletRequest {
    using Screen = UIWalletViewController;
};

// Opens the popup that asks whether the player wants to pay with gems for missing coins. The popup doesn't handle the
// payment. It closes and then calls onPurchase or onClose, and onPurchase must make the payment.
struct BuyCoinsRequest {
    using Screen = UI::ViewController;

    int32_t missingCoins = 0;
    int32_t gemsCost = 0;
    std::function<void()> onPurchase, onClose;
    IUIWalletViewController* wallet = nullptr;  // if not null, stays visible above the popup
};

// Opens the popup that offers up to three packs of gems to a player who has too few gems for a purchase. onEnd is
// called once, whatever the player does.
struct GemsPromotionRequest {
    using Screen = UI::ViewController;

    int32_t gemsNecessity = 0;
    std::string location;  // location and reason are for the analytics
    IUIWalletViewController& wallet;
    std::function<void()> onEnd;
    std::string reason = "GemsPromotionForShopPurchase";
    std::function<void()> onPurchaseFailed = {};
};

void AddWalletScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
