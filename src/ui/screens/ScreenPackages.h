#pragma once

namespace Marrowvale {

class UIViewControllerFactory;

// Lets a factory make the screens of all packages.
void AddScreenPackages(UIViewControllerFactory& screens);

// One for each package, which defines it beside its screens.
void AddDownloadScreens(UIViewControllerFactory& screens);
void AddWalletScreens(UIViewControllerFactory& screens);
void AddSettingsScreens(UIViewControllerFactory& screens);
void AddHubScreens(UIViewControllerFactory& screens);
void AddHomeScreens(UIViewControllerFactory& screens);
void AddMatchmakingScreens(UIViewControllerFactory& screens);
void AddLeagueScreens(UIViewControllerFactory& screens);
void AddStringScreens(UIViewControllerFactory& screens);
void AddPlayerScreens(UIViewControllerFactory& screens);
void AddTutorialScreens(UIViewControllerFactory& screens);
void AddEventScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
