/*
 * Turns the hub's camera off and measures performance while the locked shop page is shown, and
 * undoes both when it is dismissed.
 */
#include "ui/screens/shop/UILockedShopViewController.h"

#include "app/modules/monitoring/MonitorManager.h"
#include "ui/screens/hub/UIMainHubViewController.h"

namespace Marrowvale {

UILockedShopViewController::UILockedShopViewController(UILockedShopView& view, UIViewControllerFactory& screens,
                                                       const HubPageRequest<HubTab::Shop>& request)
    : ViewControllerImplementation(view),
      hub(request.hub),
      routines(view),
      monitor(Monitoring::MonitorManager::CreatePerformanceMonitor(GetEngine(), routines, screens.services.analytics)) {
}

void UILockedShopViewController::Present() {
    isShown = true;
    monitor->Start("ShopLocked");
    hub.Camera().SetCameraActive(false);
}

void UILockedShopViewController::Dismiss() {
    // Clears the flag and reads its old value in one step, so a Dismiss without a Present, or a
    // second one, neither touches the camera nor completes the monitor.
    if (!std::exchange(isShown, false)) return;
    hub.Camera().SetCameraActive(true);
    monitor->Complete();
}

}  // namespace Marrowvale
