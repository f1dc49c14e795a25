#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class IUIWalletViewController;
class UIUpgradeCardViewController;
class UIViewControllerFactory;

// Opens the popup that offers racket strings to a player who has none left and therefore can't play a match.
struct OutOfStringsRequest {
    using Screen = UI::ViewController;

    std::string location;
    IUIWalletViewController& wallet;
    std::function<void()> onSuccess;  // called when the player has bought racket strings and the popup has closed
    std::function<void()> onClose;
};

// Creates the popup with a large card, and buttons to upgrade, equip and compare the card. The caller must fill in the
// card's data.
struct UpgradeCardRequest {
    using Screen = UIUpgradeCardViewController;
};

// Opens a popup with a large card and its attributes, but without any buttons. `level` is the number of upgrades.
struct CardInfoRequest {
    using Screen = UI::ViewController;

    std::string itemId;
    int32_t level = 0;
};

// Opens the screen that celebrates the upgrade of a card. `level` is the card's level before the upgrade. Create this
// screen before you request the upgrade from the back-end.
struct UpgradeItemRequest {
    using Screen = UI::ViewController;

    std::string itemId;
    int32_t level = 0;
    IUIWalletViewController& wallet;
    std::function<void()> onClose = {};
};

// Opens a popup that compares the equipped card with another card of its type, or the equipped character with another
// character.
struct ItemCompareRequest {
    using Screen = UI::ViewController;

    std::string equippedId;
    int32_t equippedLevel = 0;
    std::string selectedId;
    int32_t selectedLevel = 0;
    std::string wayToGet = {};  // how to get the selected card, if the player doesn't own it
};

// Opens a popup that describes a racket string and sells packs of it. `location` is for analytics. If `onEquip` is
// empty, the player can't equip the string here.
struct ConsumableInfoRequest {
    using Screen = UI::ViewController;

    std::string stringId;
    IUIWalletViewController& wallet;
    std::string location = {};
    bool isInfoOnly = false;
    std::function<void()> onEquip = {};  // called after a tap on "Equip", once the popup has closed
};

// Opens a popup that only describes a racket string. The player can't buy or equip the string here.
struct ConsumableSimpleInfoRequest {
    using Screen = UI::ViewController;

    std::string stringId;
};

// Returns a function that opens a popup with the description of a racket string, on top of `screen`. Returns null if
// the item isn't a racket string.
std::function<void()> StringInfoOpener(UIViewControllerFactory& screens, UI::ViewController& screen,
                                       const std::string& itemId);

// Opens a gallery of all cards in the game. Developers see it when they start the game with --open CardGallery.
struct CardGalleryRequest {
    using Screen = UI::ViewController;
};

void AddCardScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
