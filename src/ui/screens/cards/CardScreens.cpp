#include "ui/screens/cards/CardScreens.h"

#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/cards/UIOutOfStringsPopupViewController.h"

namespace Marrowvale {

void AddCardScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UIMatchmakingConsumableCardView, UIMatchmakingEquipConsumableView, UIMatchingAttribute>();
    screens.Add<OutOfStringsRequest, UIOutOfStringsPopupViewController>("OutOfStringsPopupView");
}

}  // namespace Marrowvale
