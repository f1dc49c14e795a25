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

// Opens the popup that sells packs of coins for gems. The player can switch to smaller and larger packs.
struct ShopConfirmBuyRequest {
    using Screen = UI::ViewController;

    std::string packId;  // an unknown id opens the smallest pack
    IUIWalletViewController& wallet;
    Platform::Vector2 origin;  // the point from which the coins fly to the wallet
};

// Opens the popup that sells packs of the rookie string, the racket string that new players start with. It's meant for
// players who have hardly any rookie strings left.
struct ShopBuyRookieConsumableRequest {
    using Screen = UI::ViewController;

    IUIWalletViewController& wallet;
};

// Opens the popup that sells copies of a card, which must be one of the daily deals.
struct ShopBuyCardRequest {
    using Screen = UI::ViewController;

    std::string packId;
    IUIWalletViewController& wallet;
};

// Opens a screen for developers. It shows elements of the shop that no other screen contains.
struct ShopGalleryRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

// Opens the popup that explains an offer of the shop.
struct ShopBuyOneGetOneTipRequest {
    using Screen = UI::ViewController;

    std::string title, text;
    bool isGems = false;  // whether the offer is about gems instead of coins
};

void AddShopScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
