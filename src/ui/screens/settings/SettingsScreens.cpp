/*
 * Registers the settings screens with the factory, pairing each request type with the controller
 * that answers it and the name of its view. The name is plain text, so the compiler cannot check
 * it.
 */
#include "ui/screens/settings/SettingsScreens.h"

#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/settings/UIExchangeCdkeyViewController.h"
#include "ui/screens/settings/UISettingsContextMenuViewController.h"
#include "ui/screens/settings/UISettingsViewController.h"

namespace Marrowvale {

void AddSettingsScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UISettingsContextMenuButtonView>();
    screens.Add<SettingsRequest, UISettingsViewController>("SettingsView");
    screens.Add<ExchangeCdkeyRequest, UIExchangeCdkeyViewController>("ExchangeCdkeyView");
}

}  // namespace Marrowvale
