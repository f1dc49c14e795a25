#include "ui/screens/cards/deck/DeckScreens.h"

#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/cards/deck/UIChangeDeckNameViewController.h"

namespace Marrowvale {

void AddDeckScreens(UIViewControllerFactory& screens) {
    screens.Add<ChangeDeckNameRequest, UIChangeDeckNameViewController>("ChangeDeckNameView");
}

}  // namespace Marrowvale
