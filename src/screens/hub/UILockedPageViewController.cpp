#include "screens/hub/UILockedPageViewController.h"

#include "modules/monitoring/MonitorManager.h"
#include "screens/hub/UIMainHubViewController.h"

namespace Marrowvale {

UILockedPageViewController::UILockedPageViewController(UILockedPageView& view, const UIViewControllerFactory& screens,
                                                       UIMainHubViewController& hub, std::string location)
    : ViewControllerImplementation(view),
      hub(hub),
      location(std::move(location)),
      routines(view),
      fpsMonitor(Monitoring::MonitorManager::CreateHistogramMonitor(GetEngine(), routines, screens.services.analytics)),
      viewOpenMonitor(Monitoring::MonitorManager::CreateOpenViewDurationMonitor(screens.services.analytics)) {}

void UILockedPageViewController::Present() {
    viewOpenMonitor->Start(location);
    isShown = true;
    fpsMonitor->Start(location);
    hub.Camera().SetCameraActive(false);
    viewOpenMonitor->Complete();
}

void UILockedPageViewController::Dismiss() {
    if (!std::exchange(isShown, false)) return;
    hub.Camera().SetCameraActive(true);
    fpsMonitor->Complete();
}

}  // namespace Marrowvale
