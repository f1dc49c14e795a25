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

// Opens the screen with all cards of a type, where the player can equip and upgrade them.
struct EquipCardRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    Metagame::ItemType type = Metagame::ItemType::Racket;

    // Callbacks for the tutorial, which guides the player through this screen.
    struct Steps {
        std::function<void()> onCardOpened, onCardClosed, onUpgradeShown, onUpgradeClosed;
    };
    Steps steps = {};
};

// Opens the screen with the player's racket strings, where the player can equip them and buy more.
struct EquipConsumableRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

struct ChangeDeckNameRequest {
    using Screen = UI::ViewController;
    std::string shownName;  // the deck's name, or the default name if it has none
    int32_t deck = 0;
};

void AddDeckScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
