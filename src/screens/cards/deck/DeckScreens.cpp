#include "screens/cards/deck/DeckScreens.h"

#include "screens/UIViewControllerFactory.h"
#include "screens/cards/deck/UIChangeDeckNameViewController.h"
#include "screens/cards/deck/UIEquipCardViewController.h"
#include "screens/cards/deck/UIEquipConsumableViewController.h"
#include "screens/cards/deck/UILineupViewController.h"

namespace Marrowvale {

void AddDeckScreens(UIViewControllerFactory& screens) {
    screens.Add<HubPageRequest<HubTab::LineUp>, UILineupViewController>("LineupView");
    screens.Add<EquipCardRequest, UIEquipCardViewController>("CardsView");
    screens.Add<EquipConsumableRequest, UIEquipConsumableViewController>("CardsView");
    screens.Add<ChangeDeckNameRequest, UIChangeDeckNameViewController>("ChangeDeckNameView");
}

}  // namespace Marrowvale
