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

// Asked for by whoever wants to lead a player without any string into a match.
struct OutOfStringsRequest {
    using Screen = UI::ViewController;

    std::string location;
    IUIWalletViewController& wallet;
    std::function<void()> onSuccess;  // he has strings now; the popup has gone
    std::function<void()> onClose;
};

// A card in large, which whoever opens it fills.
struct UpgradeCardRequest {
    using Screen = UIUpgradeCardViewController;
};

// A card in large, only to be looked at. Levels count the upgrades.
struct CardInfoRequest {
    using Screen = UI::ViewController;

    std::string itemId;
    int32_t level = 0;
};

// Celebrates an upgrade, and comes before it is asked for: the level is the one until then.
struct UpgradeItemRequest {
    using Screen = UI::ViewController;

    std::string itemId;
    int32_t level = 0;
    IUIWalletViewController& wallet;
    std::function<void()> onClose = {};
};

// Two cards of a type, or two characters, side by side: the one that the player uses, and another one.
struct ItemCompareRequest {
    using Screen = UI::ViewController;

    std::string equippedId;
    int32_t equippedLevel = 0;
    std::string selectedId;
    int32_t selectedLevel = 0;
    std::string wayToGet = {};  // the other one, if nobody can have it yet
};

// A string, with packs to buy more of it. The location is for the analytics. Without onEquip it cannot be taken here.
struct ConsumableInfoRequest {
    using Screen = UI::ViewController;

    std::string stringId;
    IUIWalletViewController& wallet;
    std::string location = {};
    bool isInfoOnly = false;
    std::function<void()> onEquip = {};  // the popup has gone
};

// A string, only to be looked at.
struct ConsumableSimpleInfoRequest {
    using Screen = UI::ViewController;

    std::string stringId;
};

// From a screen to what a string does; nothing for any other item.
std::function<void()> WayToString(UIViewControllerFactory& screens, UI::ViewController& screen,
                                  const std::string& itemId);

// For developers: --open CardGallery
struct CardGalleryRequest {
    using Screen = UI::ViewController;
};

void AddCardScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
