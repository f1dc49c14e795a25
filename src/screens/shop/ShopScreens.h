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

// A pack of coins, and the way to the next smaller and larger one. It is bought here, for gems.
struct ShopConfirmBuyRequest {
    using Screen = UI::ViewController;

    std::string packId;  // the smallest one for an id that the shop does not have
    IUIWalletViewController& wallet;
    Platform::Vector2 origin;  // from where the coins fly
};

// A pack of the rookie string, which only who has hardly any can have.
struct ShopBuyRookieConsumableRequest {
    using Screen = UI::ViewController;

    IUIWalletViewController& wallet;
};

// Copies of a card, as one of the day's deals.
struct ShopBuyCardRequest {
    using Screen = UI::ViewController;

    std::string packId;
    IUIWalletViewController& wallet;
};

// For developers: parts of the shop that no page of the game has.
struct ShopGalleryRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

// Explains an offer of the shop.
struct ShopBuyOneGetOneTipRequest {
    using Screen = UI::ViewController;

    std::string title, text;
    bool isGems = false;  // else it is about coins
};

void AddShopScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
