#pragma once

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

// All characters, to play with another one, to make him stronger and to dress him.
struct EquipCharacterRequest {
    using Screen = UI::ViewController;

    UIMainHubViewController& hub;
    bool showsNewOne = false;  // and puts him into the deck
};

void AddCharacterScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
