#pragma once

#include "screens/hub/HubTabs.h"
#include "screens/hub/UILockedPageViewController.h"

namespace Marrowvale {

// The page that the hub shows instead of the shop until the player has unlocked the shop. Its scroll functions do
// nothing.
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
