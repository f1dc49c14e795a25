#include "ui/screens/hub/home/HomeScreens.h"

#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/hub/home/UIMainMenuViewController.h"
#include "ui/screens/hub/home/UIOfferButtonScrollerWindow.h"
#include "ui/screens/hub/home/UIScrollIcon.h"
#include "ui/screens/hub/home/UIScrollerMarkPoint.h"
#include "ui/screens/hub/home/UIScrollerWindow.h"

namespace Marrowvale {

void AddHomeScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UIOfferButtonScrollerWindow, UIScrollIcon, UIScrollerMarkPoint, UIScrollerWindow>();
    screens.Add<HubPageRequest<HubTab::Home>, UIMainMenuViewController>("MainMenuView");
}

}  // namespace Marrowvale
