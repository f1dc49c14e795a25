#pragma once

#include "modules/monitoring/IGameMonitor.h"
#include "platform/loop/CoroutineUtil.h"
#include "ui/tabs/TabBarViewController.h"
#include "ui/views/RegularView.h"

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

class UILockedPageView final : public UI::RegularView {
public:
    static void Describe(auto&, auto&&) {}
};

// Stands in the place of a page of the hub for players who have none yet.
class UILockedPageViewController : public UI::UITabBarItemViewController<UILockedPageView> {
public:
    // Its showing is measured under this name.
    UILockedPageViewController(UILockedPageView& view, const UIViewControllerFactory& screens,
                               UIMainHubViewController& hub, std::string location);

    void Present() override;
    void Dismiss() override;

private:
    UIMainHubViewController& hub;
    const std::string location;
    Platform::CoroutineUtil routines;
    const std::unique_ptr<Monitoring::IGameMonitor> fpsMonitor, viewOpenMonitor;
    bool isShown = false;
};

}  // namespace Marrowvale
