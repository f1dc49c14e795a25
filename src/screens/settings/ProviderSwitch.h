#pragma once

#include "metagame/clients/account/PlayerClient.h"
#include "metagame/clients/account/SyncClient.h"
#include "platform/scene/Ref.h"
#include "screens/account/MetagameSyncPopupManager.h"

class UIGenericPopupViewController;

namespace Marrowvale {

namespace UI {
class ViewController;
}

// Links the player's game account with their account on a platform, such as Google, so that the player can recover the
// game account on another device.
class ProviderSwitch final : public Platform::Tracked {
public:
    using Type = Metagame::SyncClient::Type;

    // Popups with questions and errors appear on top of `screen`, which must outlive this object.
    ProviderSwitch(UIViewControllerFactory& screens, UI::ViewController& screen);

    // Returns the platform on which players can sign in with this device. Returns null if there is none, or if the
    // player hasn't finished the tutorial.
    const Metagame::SyncProvider* Provider() const;
    // Signs the player in to the platform, and links the platform account with the game account. If they are already
    // linked, signs the player out. If the platform doesn't let the game sign players out, tells the player to sign out
    // in the device's settings.
    void Toggle(const Metagame::SyncProvider& provider);

private:
    void Synchronize(const Metagame::SyncProvider& provider);
    void Ask(Type type, const Metagame::PlayerRecoveryInfo& other);
    void Fail(Type type, const std::string& message = {});
    void LogOut(Type type);

    UIViewControllerFactory& screens;
    UI::ViewController& screen;
    const std::unique_ptr<Metagame::SyncClient> client;
    const std::unique_ptr<Metagame::PlayerClient> player;
    const MetagameSyncPopupManager popups;
};

}  // namespace Marrowvale
