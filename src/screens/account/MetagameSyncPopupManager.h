#pragma once

#include <functional>
#include <string>

#include "metagame/clients/account/SyncClient.h"

class UIGenericPopupViewController;

namespace Marrowvale {

namespace UI {
class ViewController;
}
class UIViewControllerFactory;

// Creates popups for a player whose platform account, such as Google, is linked to another account of the game. The
// caller must present them. They close themselves.
class MetagameSyncPopupManager {
public:
    using Type = Metagame::SyncClient::Type;

    // The screens and the client must outlive the popups.
    MetagameSyncPopupManager(UIViewControllerFactory& screens, Metagame::SyncClient& client)
        : screens(screens), client(client) {}

    // Asks the player whether to switch to the other account. If so, replaces this device's account and restarts the
    // game; otherwise signs out of the platform.
    UI::ViewController& CreateSyncAccountConfirmationPopup(Type type, const Metagame::PlayerRecoveryInfo& other,
                                                           std::function<void()> cancel) const;
    // Shows the message, or a general error text if it's empty.
    UIGenericPopupViewController& CreateSyncAccountErrorPopup(Type type, const std::string& message = {}) const;

private:
    UIViewControllerFactory& screens;
    Metagame::SyncClient& client;
};

}  // namespace Marrowvale
