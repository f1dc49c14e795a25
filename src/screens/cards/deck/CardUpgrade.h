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

// Brings a card of the player's to its next level.
struct CardUpgrade {
    std::string itemId;
    std::string location;                               // where he is offered gems, for the analytics
    std::function<void()> onShown = {}, onClosed = {};  // the celebration
};

// Celebrates it over the screen. Gems may stand in for missing coins, if he agrees; who lacks gems too or copies of the
// card hears of it. A second tap does nothing while the screen shows something of this.
void UpgradeCard(UIViewControllerFactory& screens, UI::ViewController& screen, IUIWalletViewController& wallet,
                 const CardUpgrade& upgrade);

}  // namespace Marrowvale
