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

// Offers racket strings to a player who has none left, and so can't play a match.
struct OutOfStringsRequest {
    using Screen = UI::ViewController;

    std::string location;
    IUIWalletViewController& wallet;
    std::function<void()> onSuccess;  // called when the player has bought strings and the popup has closed
    std::function<void()> onClose;
};

// Opens a popup with a large card. The caller must fill it.
struct UpgradeCardRequest {
    using Screen = UIUpgradeCardViewController;
};

// Shows a large card without any buttons. The level is the number of upgrades.
struct CardInfoRequest {
    using Screen = UI::ViewController;

    std::string itemId;
    int32_t level = 0;
};

// Celebrates an upgrade. Open this before requesting the upgrade, and pass the old level.
struct UpgradeItemRequest {
    using Screen = UI::ViewController;

    std::string itemId;
    int32_t level = 0;
    IUIWalletViewController& wallet;
    std::function<void()> onClose = {};
};

// Compares the equipped card with another one of its type, or the equipped character with another character.
struct ItemCompareRequest {
    using Screen = UI::ViewController;

    std::string equippedId;
    int32_t equippedLevel = 0;
    std::string selectedId;
    int32_t selectedLevel = 0;
    std::string wayToGet = {};  // how to get the selected card, if the player doesn't own it
};

// Shows a racket string, with packs to buy more of it. The location is for analytics. Without onEquip, the string can't
// be equipped here.
struct ConsumableInfoRequest {
    using Screen = UI::ViewController;

    std::string stringId;
    IUIWalletViewController& wallet;
    std::string location = {};
    bool isInfoOnly = false;
    std::function<void()> onEquip = {};  // called when the popup has closed
};

// Shows what a racket string does. The player can't buy or equip it here.
struct ConsumableSimpleInfoRequest {
    using Screen = UI::ViewController;

    std::string stringId;
};

// Returns a function that opens the description of a racket string over this screen. Returns null for other items.
std::function<void()> WayToString(UIViewControllerFactory& screens, UI::ViewController& screen,
                                  const std::string& itemId);

// Shows all cards of the game to developers who start it with --open CardGallery.
struct CardGalleryRequest {
    using Screen = UI::ViewController;
};

void AddCardScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
