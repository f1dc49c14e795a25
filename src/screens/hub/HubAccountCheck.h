#pragma once

#include "metagame/clients/account/PlayerClient.h"
#include "metagame/clients/account/SyncClient.h"
#include "platform/scene/Ref.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/account/MetagameSyncPopupManager.h"

namespace Marrowvale {

class UIMainHubViewController;

// Links the player's game account with their account on the device's platform, so that they can recover the game
// account on any device. If the platform account is already linked with another game account, the player chooses which
// of the two game accounts to keep. Players who haven't chosen a name yet are given the name that they use on the
// platform.
class HubAccountCheck {
public:
    HubAccountCheck(UIViewControllerFactory& screens, UIMainHubViewController& hub);

    // Starts the check after two seconds, so that the player sees the hub first.
    void ScheduleEvaluateAccountConflicts();

private:
    using Type = Metagame::SyncClient::Type;

    void EvaluateAccountConflicts();
    void Evaluate(Type type);
    void CreateSyncAccountConfirmationPopup(Type type, const Metagame::PlayerRecoveryInfo& other);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    const std::unique_ptr<Metagame::SyncClient> client;
    const std::unique_ptr<Metagame::PlayerClient> player;
    const MetagameSyncPopupManager popups;
    Platform::Ref<UI::ViewController> popup;
};

}  // namespace Marrowvale
