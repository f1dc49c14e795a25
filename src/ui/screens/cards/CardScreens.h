#pragma once

#include <functional>
#include <string>

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class IUIWalletViewController;
class UIViewControllerFactory;

// Asked for by whoever wants to lead a player without any string into a match.
struct OutOfStringsRequest {
    using Screen = UI::ViewController;

    std::string location;
    IUIWalletViewController& wallet;
    std::function<void()> onSuccess;  // he has strings now; the popup has gone
    std::function<void()> onClose;
};

void AddCardScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
