/*
 * Passes the factory to the function of each package declared in the header, so a new package
 * needs a declaration there and a call here.
 */
#include "ui/screens/ScreenPackages.h"

namespace Marrowvale {

void AddScreenPackages(UIViewControllerFactory& screens) {
    AddDownloadScreens(screens);
    AddWalletScreens(screens);
    AddSettingsScreens(screens);
    AddHubScreens(screens);
    AddHomeScreens(screens);
    AddMatchmakingScreens(screens);
    AddLeagueScreens(screens);
    AddStringScreens(screens);
    AddPlayerScreens(screens);
    AddTutorialScreens(screens);
    AddEventScreens(screens);
}

}  // namespace Marrowvale
