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

// Upgrades one of the player's cards to its next level.
struct CardUpgrade {
    std::string itemId;
    std::string location;                               // where gems may be offered, for analytics
    std::function<void()> onShown = {}, onClosed = {};  // called when the celebration opens and closes
};

// Upgrades the card and celebrates that over the screen. Offers to pay with gems if the player lacks coins. Shows a
// message if copies of the card are missing. Does nothing while the screen already presents something, so that a double
// tap doesn't pay twice.
void UpgradeCard(UIViewControllerFactory& screens, UI::ViewController& screen, IUIWalletViewController& wallet,
                 const CardUpgrade& upgrade);

}  // namespace Marrowvale
