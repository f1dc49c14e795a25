/*
 * Ties each type of account request to the controller that handles it and to the name of its view,
 * so that the factory can connect them.
 */
#include "ui/screens/account/AccountScreens.h"

#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/account/UIAccountSyncPopupViewController.h"
#include "ui/screens/account/UIChangePlayerNameViewController.h"

namespace Marrowvale {

void AddAccountScreens(UIViewControllerFactory& screens) {
    screens.Add<ChangePlayerNameRequest, UIChangePlayerNameViewController>("ChangePlayerNameView");
    screens.Add<AccountSyncRequest, UIAccountSyncPopupViewController>("AccountSyncPopupView");
}

}  // namespace Marrowvale
