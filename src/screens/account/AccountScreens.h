#pragma once

#include <functional>
#include <string>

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

// Asks whether to go on with the account of the game that a platform knows the player by. The callbacks come once the
// question has gone.
struct AccountSyncRequest {
    using Screen = UI::ViewController;

    std::string providerName, accountName;
    int32_t accountTrophies = 0;
    std::function<void()> confirm = {}, cancel = {};
};

void AddAccountScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
