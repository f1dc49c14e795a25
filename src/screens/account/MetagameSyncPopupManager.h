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

// Makes the popups for somebody whose account of a platform belongs to another account of the game. Whoever asks for
// one presents it; it closes itself.
class MetagameSyncPopupManager {
public:
    using Type = Metagame::SyncClient::Type;

    // Both must outlive the popups.
    MetagameSyncPopupManager(UIViewControllerFactory& screens, Metagame::SyncClient& client)
        : screens(screens), client(client) {}

    // Goes on as the other one, which begins the game anew, or signs out of the platform.
    UI::ViewController& CreateSyncAccountConfirmationPopup(Type type, const Metagame::PlayerRecoveryInfo& other,
                                                           std::function<void()> cancel) const;
    // Without a message it only says that it did not work.
    UIGenericPopupViewController& CreateSyncAccountErrorPopup(Type type, const std::string& message = {}) const;

private:
    UIViewControllerFactory& screens;
    Metagame::SyncClient& client;
};

}  // namespace Marrowvale
