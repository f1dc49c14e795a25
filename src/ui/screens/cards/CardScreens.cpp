/*
 * Adds the behaviours that card views are built from, and ties the request shown to players
 * without strings to its popup's controller and view name.
 */
#include "ui/screens/cards/CardScreens.h"

#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/cards/UIOutOfStringsPopupViewController.h"
#include "ui/screens/cards/UIStringInfoView.h"

namespace Marrowvale {

void AddCardScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UIMatchmakingConsumableCardView, UIMatchmakingEquipConsumableView, UIMatchingAttribute,
                          UIStringInfoView>();
    screens.Add<OutOfStringsRequest, UIOutOfStringsPopupViewController>("OutOfStringsPopupView");
}

}  // namespace Marrowvale
