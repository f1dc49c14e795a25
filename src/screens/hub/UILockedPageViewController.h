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

// The page that the hub shows instead of one that the player hasn't unlocked yet.
class UILockedPageViewController : public UI::UITabBarItemViewController<UILockedPageView> {
public:
    // "location" is the name under which the analytics record this page's loading time and frame rate.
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
