#include "ui/screens/ScreenPackages.h"

namespace Marrowvale {

void AddScreenPackages(UIViewControllerFactory& screens) {
    AddWalletScreens(screens);
    AddHubScreens(screens);
    AddHomeScreens(screens);
    AddMatchmakingScreens(screens);
}

}  // namespace Marrowvale
