#pragma once

#include "metagame/clients/account/PlayerClient.h"
#include "metagame/clients/account/SyncClient.h"
#include "platform/scene/Ref.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/account/MetagameSyncPopupManager.h"

namespace Marrowvale {

class UIMainHubViewController;

// Who is signed in to a platform keeps his account on any device: it is linked with that of the platform. Does that
// belong to another account of the game, the player is asked which one he wants. Without a name of his own he gets that
// of the platform.
class HubAccountCheck {
public:
    HubAccountCheck(UIViewControllerFactory& screens, UIMainHubViewController& hub);

    // In a moment, when the player has seen the hub.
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
