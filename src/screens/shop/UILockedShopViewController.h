#pragma once

#include "screens/hub/HubTabs.h"
#include "screens/hub/UILockedPageViewController.h"

namespace Marrowvale {

// The hub's shop page until the player has unlocked the shop. Links to a section of the shop do nothing.
class UILockedShopViewController final : public UILockedPageViewController, public IHubShopPage {
public:
    UILockedShopViewController(UILockedPageView& view, const UIViewControllerFactory& screens,
                               const HubPageRequest<HubTab::Shop>& request)
        : UILockedPageViewController(view, screens, request.hub, "ShopLocked") {}

    void ScrollToCash() override {}
    void ScrollToCoins() override {}
    void ScrollToGems() override {}
    void ScrollToSpecialOffers() override {}
    void ScrollToConsumable() override {}
    void UpdateCells() override {}
};

}  // namespace Marrowvale
