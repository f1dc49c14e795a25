#pragma once

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

// Opens the screen with all characters, where the player can equip and upgrade them, and change their outfits.
struct EquipCharacterRequest {
    using Screen = UI::ViewController;

    UIMainHubViewController& hub;
    bool showsNewOne = false;  // whether to select the player's new character, which also equips it
};

void AddCharacterScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
