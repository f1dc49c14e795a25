#pragma once

#include <functional>
#include <string>

#include "platform/math/Vector2.h"

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class IUIWalletViewController;
class UIMainHubViewController;
class UIViewControllerFactory;

// Opens a popup that sells a pack of coins for gems. In the popup, the player can switch to smaller and larger packs.
struct ShopConfirmBuyRequest {
    using Screen = UI::ViewController;

    std::string packId;  // an unknown id opens the smallest pack
    IUIWalletViewController& wallet;
    Platform::Vector2 origin;  // where the coins start to fly to the wallet
};

// Sells a pack of the rookie string, which is available only to players who have hardly any of them.
struct ShopBuyRookieConsumableRequest {
    using Screen = UI::ViewController;

    IUIWalletViewController& wallet;
};

// Sells copies of a card that is one of the daily deals.
struct ShopBuyCardRequest {
    using Screen = UI::ViewController;

    std::string packId;
    IUIWalletViewController& wallet;
};

// A screen for developers. It shows parts of the shop that no page of the game contains.
struct ShopGalleryRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

// Explains an offer of the shop.
struct ShopBuyOneGetOneTipRequest {
    using Screen = UI::ViewController;

    std::string title, text;
    bool isGems = false;  // false: the offer is about coins
};

void AddShopScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
