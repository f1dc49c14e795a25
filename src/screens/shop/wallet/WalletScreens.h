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

// The bar with what the player owns.
struct WalletRequest {
    using Screen = UIWalletViewController;
};

// Asks whether gems shall stand in for coins that are missing. It decides nothing itself, and has gone when it answers.
struct BuyCoinsRequest {
    using Screen = UI::ViewController;

    int32_t missingCoins = 0;
    int32_t gemsCost = 0;
    std::function<void()> onPurchase, onClose;
    IUIWalletViewController* wallet = nullptr;  // to be seen over it
};

// The player lacks gems for something: three packs that suit him. The end comes once, whatever he does.
struct GemsPromotionRequest {
    using Screen = UI::ViewController;

    int32_t gemsNecessity = 0;
    std::string location;  // for the analytics, as is the reason
    IUIWalletViewController& wallet;
    std::function<void()> onEnd;
    std::string reason = "GemsPromotionForShopPurchase";
    std::function<void()> onPurchaseFailed = {};
};

void AddWalletScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
