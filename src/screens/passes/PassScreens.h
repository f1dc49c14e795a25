#pragma once

#include <functional>

#include "ui/views/ViewController.h"

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

// Creates the panel in the shop that sells the extra rewards of the login pass. `onEnd` is called once, when the pass
// has been bought or has expired. The shop then removes the panel.
struct LoginPassShopRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    std::function<void()> onEnd;
};

// Opens the popup that sells the extra rewards of the login pass. The popup closes after the purchase.
struct LoginPassOfferRequest {
    using Screen = UI::ViewController;
    std::function<void()> onBought;
};

// Opens the popup that thanks the player for buying the login pass. Its button closes the popup, and then calls
// `openPass` unless that's null.
struct PassCardVipPurchasedRequest {
    using Screen = UI::ViewController;
    std::function<void()> openPass;
};

void AddPassScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
