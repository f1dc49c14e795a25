#include "screens/account/AccountScreens.h"

#include "screens/UIViewControllerFactory.h"
#include "screens/account/UIAccountSyncPopupViewController.h"
#include "screens/account/UIChangePlayerNameViewController.h"

namespace Marrowvale {

void AddAccountScreens(UIViewControllerFactory& screens) {
    screens.Add<ChangePlayerNameRequest, UIChangePlayerNameViewController>("ChangePlayerNameView");
    screens.Add<AccountSyncRequest, UIAccountSyncPopupViewController>("AccountSyncPopupView");
}

}  // namespace Marrowvale
