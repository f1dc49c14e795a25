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

// The bar that shows what the player owns, such as coins and gems.
struct WalletRequest {
    using Screen = UIWalletViewController;
};

// Asks whether the player wants to pay with gems in place of missing coins. The popup closes, then calls onPurchase or
// onClose, and does nothing else.
struct BuyCoinsRequest {
    using Screen = UI::ViewController;

    int32_t missingCoins = 0;
    int32_t gemsCost = 0;
    std::function<void()> onPurchase, onClose;
    IUIWalletViewController* wallet = nullptr;  // stays visible above the popup, unless it's null
};

// Offers three packs of gems to a player who has too few gems for something. onEnd is called once, whatever the player
// does.
struct GemsPromotionRequest {
    using Screen = UI::ViewController;

    int32_t gemsNecessity = 0;
    std::string location;  // for the analytics, like the reason
    IUIWalletViewController& wallet;
    std::function<void()> onEnd;
    std::string reason = "GemsPromotionForShopPurchase";
    std::function<void()> onPurchaseFailed = {};
};

void AddWalletScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
