#pragma once

#include <functional>

#include "ui/views/ViewController.h"

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

// A panel in the shop that sells the extra rewards of the login pass. onEnd is called once, when the pass has been
// bought or has expired, so that the shop can remove the panel.
struct LoginPassShopRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    std::function<void()> onEnd;
};

// A popup that sells the extra rewards of the login pass. Closes after the purchase.
struct LoginPassOfferRequest {
    using Screen = UI::ViewController;
    std::function<void()> onBought;
};

// Thanks the player for buying the login pass. The popup's button calls openPass. If that's null, it only closes the
// popup.
struct PassCardVipPurchasedRequest {
    using Screen = UI::ViewController;
    std::function<void()> openPass;
};

void AddPassScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
