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

// Creates the popups for problems with signing in to a platform, such as Google: the player's account there is linked
// to another game account, or the sign-in has failed. The caller must present the popups, but they close themselves.
class MetagameSyncPopupManager {
public:
    using Type = Metagame::SyncClient::Type;

    // `screens` and `client` must outlive the popups.
    MetagameSyncPopupManager(UIViewControllerFactory& screens, Metagame::SyncClient& client)
        : screens(screens), client(client) {}

    // Creates the popup that asks the player whether to switch to the other game account. If the player agrees, the
    // popup replaces this device's game account with the other one, and restarts the game. Otherwise, it signs the
    // player out of the platform.
    UI::ViewController& CreateSyncAccountConfirmationPopup(Type type, const Metagame::PlayerRecoveryInfo& other,
                                                           std::function<void()> cancel) const;
    // Creates a popup with an error message. If `message` is empty, the popup shows a generic message.
    UIGenericPopupViewController& CreateSyncAccountErrorPopup(Type type, const std::string& message = {}) const;

private:
    UIViewControllerFactory& screens;
    Metagame::SyncClient& client;
};

}  // namespace Marrowvale
