#pragma once

#include "screens/hub/HubTabs.h"
#include "screens/hub/UILockedPageViewController.h"

namespace Marrowvale {

// Nothing that leads to a part of the shop leads there.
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
