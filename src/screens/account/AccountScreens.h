#pragma once

#include <functional>
#include <string>

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class IUIWalletViewController;
class UIViewControllerFactory;

// Opens the popup in which players choose another name.
struct ChangePlayerNameRequest {
    using Screen = UI::ViewController;

    IUIWalletViewController& wallet;
    std::function<void()> onDismissed = {};
    bool mustChoose = false;  // whether the popup stays open until the player has chosen a name
};

// Opens the popup that asks the player whether to switch to the game account that is linked to their platform account,
// such as Google. The callbacks run after the popup has closed.
struct AccountSyncRequest {
    using Screen = UI::ViewController;

    std::string providerName, accountName;
    int32_t accountTrophies = 0;
    std::function<void()> confirm = {}, cancel = {};
};

void AddAccountScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
