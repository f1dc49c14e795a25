#pragma once

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class IUIWalletViewController;
class UIMainHubViewController;
class UIViewControllerFactory;

struct SettingsRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    int initialTab = 0;
};

// Opens the popup in which players redeem a gift code.
struct ExchangeCdkeyRequest {
    using Screen = UI::ViewController;
    IUIWalletViewController& wallet;
};

void AddSettingsScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
