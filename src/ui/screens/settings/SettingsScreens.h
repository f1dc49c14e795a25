/*
 * Declares the request for the settings screen and the call that registers it, with forward
 * declarations instead of the factory's includes.
 */
#pragma once

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

struct SettingsRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    int initialTab = 0;
};

void AddSettingsScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
