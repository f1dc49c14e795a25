#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "model/cards/ItemTypes.h"

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

// All cards of a type, to equip and upgrade some.
struct EquipCardRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    Metagame::ItemType type = Metagame::ItemType::Racket;

    // For lessons that lead a player through here.
    struct Steps {
        std::function<void()> onCardOpened, onCardClosed, onUpgradeShown, onUpgradeClosed;
    };
    Steps steps = {};
};

// The player's strings, to play with another one and to buy more.
struct EquipConsumableRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

struct ChangeDeckNameRequest {
    using Screen = UI::ViewController;
    std::string shownName;  // which a deck without a name has, too
    int32_t deck = 0;
};

void AddDeckScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
