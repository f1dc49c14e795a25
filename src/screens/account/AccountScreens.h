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

// Opens the popup for a player whose account on a platform, such as Google, is linked to another game account. The
// popup asks whether to switch to that game account. The callbacks run after the popup has closed.
struct AccountSyncRequest {
    using Screen = UI::ViewController;

    std::string providerName, accountName;
    int32_t accountTrophies = 0;
    std::function<void()> confirm = {}, cancel = {};
};

void AddAccountScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
