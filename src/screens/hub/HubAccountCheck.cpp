#include "screens/hub/HubAccountCheck.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "screens/hub/UIMainHubViewController.h"
#include "ui/wireframe/UIBasicViewControllerFactory.h"

namespace Marrowvale {

using Metagame::PlayerRecoveryInfo;
using Platform::WhileAlive;

HubAccountCheck::HubAccountCheck(UIViewControllerFactory& screens, UIMainHubViewController& hub)
    : screens(screens),
      hub(hub),
      client(screens.services.clients.CreateMetagameSyncClient()),
      player(screens.services.clients.CreateMetagamePlayerClient()),
      popups(screens, *client) {}

void HubAccountCheck::ScheduleEvaluateAccountConflicts() {
    const auto wait = [](HubAccountCheck& self) -> Platform::Task<> {
        co_await self.hub.GetEngine().Seconds(2.0);
        self.EvaluateAccountConflicts();
    };
    hub.GetView().StartRoutine(wait(*this));
}

void HubAccountCheck::EvaluateAccountConflicts() {
    Evaluate(Type::MetagameSyncProviderGooglePlay);
    if (Metagame::GameCenterSync(Preferences::Of(hub.GetEngine())).ShouldShowGamecenterSync()) {
        Evaluate(Type::MetagameSyncProviderGameCenter);
    }
}

void HubAccountCheck::Evaluate(Type type) {
    const Metagame::SyncProvider& provider = client->Get(type);
    if (!provider.IsEnabled() || !provider.IsLogged()) return;
    const auto& cache = screens.services.caches.PlayerCache;
    const auto takeName = [this](const std::string& name, const auto&...) { player->SetupPlayerName(name); };
    const auto ask = [this, type](const PlayerRecoveryInfo& other) { CreateSyncAccountConfirmationPopup(type, other); };
    if (cache.GetSyncProviderId(type).empty()) {
        return client->SyncAccount(type, WhileAlive(&hub, ask), WhileAlive(&hub, takeName), WhileAlive(&hub, takeName),
                                   {});
    }
    if (provider.IsSynced()) return takeName(provider.GetUserName());
    const auto askForAnother = [this, ask](const PlayerRecoveryInfo& other) {
        if (!other.PublicId.empty() && other.PublicId != screens.services.caches.PlayerCache.PublicId()) ask(other);
    };
    client->GetAccount(type, WhileAlive(&hub, askForAnother), {}, true);
}

// Asks the player which of their two accounts to keep. The popup opens only over the page on which the hub started. If
// the player has left this page or is entering a match, the check runs again later.
void HubAccountCheck::CreateSyncAccountConfirmationPopup(Type type, const PlayerRecoveryInfo& other) {
    if (popup) return;
    if (hub.ShownIndex() != hub.InitialIndex() || !hub.IsDisplayed()) return ScheduleEvaluateAccountConflicts();
    // Hide all screens that are open over the hub, because they would cover the popup. They reappear if the player
    // keeps the current account.
    std::vector<Platform::Ref<UI::View>> covered;
    for (auto* screen = hub.PresentedViewController(); screen; screen = screen->PresentedViewController()) {
        if (screen->GetView().Object().IsActive()) covered.push_back(&screen->GetView());
    }
    for (const auto& view : covered) view->Hide();
    auto& question = popups.CreateSyncAccountConfirmationPopup(type, other, [covered] {
        for (const auto& view : covered) {
            if (view) view->Show();
        }
    });
    popup = &question;
    hub.AttachViewController(question);
    if (type == Type::MetagameSyncProviderGameCenter) {
        // Remember that the question was shown, because the player is asked only once.
        Metagame::GameCenterSync(Preferences::Of(hub.GetEngine())).GamecenterSyncShown();
    }
}

}  // namespace Marrowvale
