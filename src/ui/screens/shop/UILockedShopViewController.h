/*
 * Declares a page that fills the hub's shop tab without selling anything. It offers the hub the
 * same interface as the real shop, so requests to scroll or update reach it and do nothing.
 */
#pragma once

#include "app/modules/monitoring/IGameMonitor.h"
#include "platform/loop/CoroutineUtil.h"
#include "ui/framework/views/RegularView.h"
#include "ui/screens/hub/HubTabs.h"

namespace Marrowvale {

class UILockedShopView final : public UI::RegularView {
public:
    static void Describe(auto&, auto&&) {}
};

// Stands in the shop's place for players who have none yet.
class UILockedShopViewController final : public UI::UITabBarItemViewController<UILockedShopView>, public IHubShopPage {
public:
    UILockedShopViewController(UILockedShopView& view, UIViewControllerFactory& screens,
                               const HubPageRequest<HubTab::Shop>& request);

    void Present() override;
    void Dismiss() override;

    void ScrollToCash() override {}
    void ScrollToCoins() override {}
    void ScrollToGems() override {}
    void ScrollToSpecialOffers() override {}
    void ScrollToConsumable() override {}
    void UpdateCells() override {}

private:
    UIMainHubViewController& hub;
    // Must stay above the monitor, which is made with it: members are built in this order and
    // destroyed in reverse.
    Platform::CoroutineUtil routines;
    const std::unique_ptr<Monitoring::IGameMonitor> monitor;
    // True from Present to the next Dismiss.
    bool isShown = false;
};

}  // namespace Marrowvale
