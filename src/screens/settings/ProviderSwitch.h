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

// Links the player's account with that of a platform, so that he finds it again on another device.
class ProviderSwitch final : public Platform::Tracked {
public:
    using Type = Metagame::SyncClient::Type;

    // The screen presents what is asked on the way.
    ProviderSwitch(UIViewControllerFactory& screens, UI::ViewController& screen);

    // That of this device, once the player knows how to play. None where nobody can sign in.
    const Metagame::SyncProvider* Provider() const;
    // Signs in and links the account, or signs out.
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
