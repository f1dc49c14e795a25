#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class IUIWalletViewController;
class UIViewControllerFactory;

// The arguments of UpgradeCard(), which upgrades a card to its next level.
struct CardUpgrade {
    std::string itemId;
    std::string location;                               // for analytics, if the player is offered packs of gems
    std::function<void()> onShown = {}, onClosed = {};  // called when the upgrade's screen opens and closes
};

// Upgrades a card, and opens a screen on top of `screen` that celebrates the upgrade. If the player lacks coins, offers
// to pay with gems. If copies of the card are missing, only shows a message. Does nothing if another screen is already
// open on top of `screen`, so that a double tap doesn't pay twice.
void UpgradeCard(UIViewControllerFactory& screens, UI::ViewController& screen, IUIWalletViewController& wallet,
                 const CardUpgrade& upgrade);

}  // namespace Marrowvale
