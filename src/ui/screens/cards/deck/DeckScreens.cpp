/*
 * Registers the deck screens with the factory, each as a request type, the controller that serves
 * it and the name of its view.
 */
#include "ui/screens/cards/deck/DeckScreens.h"

#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/cards/deck/UIChangeDeckNameViewController.h"
#include "ui/screens/cards/deck/UIEquipCardViewController.h"
#include "ui/screens/cards/deck/UIEquipConsumableViewController.h"
#include "ui/screens/cards/deck/UILineupViewController.h"

namespace Marrowvale {

void AddDeckScreens(UIViewControllerFactory& screens) {
    screens.Add<HubPageRequest<HubTab::LineUp>, UILineupViewController>("LineupView");
    // Cards and consumables share one view name, so the request type alone decides which
    // controller drives it.
    screens.Add<EquipCardRequest, UIEquipCardViewController>("CardsView");
    screens.Add<EquipConsumableRequest, UIEquipConsumableViewController>("CardsView");
    screens.Add<ChangeDeckNameRequest, UIChangeDeckNameViewController>("ChangeDeckNameView");
}

}  // namespace Marrowvale
