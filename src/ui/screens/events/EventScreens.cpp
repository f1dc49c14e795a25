#include "ui/screens/events/EventScreens.h"

#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/events/UIEventsViewController.h"
#include "ui/screens/events/bullseye/UIBullseyeFaqViewController.h"
#include "ui/screens/events/bullseye/UIBullseyePrizesView.h"

namespace Marrowvale {

void AddEventScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UIBullseyeMainMenuCell, UIBullseyeMainMenuPrize, UIBullseyePrizesView>();
    screens.Add<HubPageRequest<HubTab::Events>, UIEventsViewController>("EventsView");
    screens.Add<BullseyeFaqRequest, UIBullseyeFaqViewController>("BullseyeFaqView");
}

}  // namespace Marrowvale
