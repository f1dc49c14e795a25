#pragma once

#include <functional>

#include "ui/views/ViewController.h"

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

// What the login pass brings to those who buy it, for sale in the shop's page. It sells by itself, over the hub. The
// end comes once: the pass has been bought, or has run out, and the panel may go.
struct LoginPassShopRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    std::function<void()> onEnd;
};

// The same as a popup, which has gone when the pass is his.
struct LoginPassOfferRequest {
    using Screen = UI::ViewController;
    std::function<void()> onBought;
};

// Thanks to whoever has bought the pass. Without a way to it there is only one button.
struct PassCardVipPurchasedRequest {
    using Screen = UI::ViewController;
    std::function<void()> openPass;
};

void AddPassScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
