#pragma once

#include <functional>

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class IUIWalletViewController;
class UIViewControllerFactory;

// Asks a player for another name.
struct ChangePlayerNameRequest {
    using Screen = UI::ViewController;

    IUIWalletViewController& wallet;
    std::function<void()> onDismissed = {};
    bool mustChoose = false;  // he cannot leave without a name
};

void AddAccountScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
