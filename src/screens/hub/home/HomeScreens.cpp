#include "screens/hub/home/HomeScreens.h"

#include "screens/UIViewControllerFactory.h"
#include "screens/hub/home/UIMainMenuViewController.h"
#include "screens/hub/home/UIOfferButtonScrollerWindow.h"
#include "screens/hub/home/UIScrollIcon.h"
#include "screens/hub/home/UIScrollerMarkPoint.h"
#include "screens/hub/home/UIScrollerWindow.h"

namespace Marrowvale {

void AddHomeScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UIOfferButtonScrollerWindow, UIScrollIcon, UIScrollerMarkPoint, UIScrollerWindow>();
    screens.Add<HubPageRequest<HubTab::Home>, UIMainMenuViewController>("MainMenuView");
}

}  // namespace Marrowvale
