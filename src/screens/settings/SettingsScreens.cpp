#include "screens/settings/SettingsScreens.h"

#include "screens/UIViewControllerFactory.h"
#include "screens/settings/UIExchangeCdkeyViewController.h"
#include "screens/settings/UISettingsContextMenuViewController.h"
#include "screens/settings/UISettingsViewController.h"

namespace Marrowvale {

void AddSettingsScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UISettingsContextMenuButtonView>();
    screens.Add<SettingsRequest, UISettingsViewController>("SettingsView");
    screens.Add<ExchangeCdkeyRequest, UIExchangeCdkeyViewController>("ExchangeCdkeyView");
}

}  // namespace Marrowvale
