#include "screens/settings/ProviderSwitch.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "screens/UIViewControllerFactory.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Metagame::PlayerRecoveryInfo;
using Metagame::SyncProvider;
using Platform::WhileAlive;

ProviderSwitch::ProviderSwitch(UIViewControllerFactory& screens, UI::ViewController& screen)
    : screens(screens),
      screen(screen),
      client(screens.services.clients.CreateMetagameSyncClient()),
      player(screens.services.clients.CreateMetagamePlayerClient()),
      popups(screens, *client) {}

const SyncProvider* ProviderSwitch::Provider() const {
    if (!screens.services.caches.TutorialCache.HasFinishedTutorial()) return nullptr;
    const auto provider = std::ranges::find_if(client->Providers(), &SyncProvider::IsEnabled);
    return provider == client->Providers().end() ? nullptr : &*provider;
}

void ProviderSwitch::Toggle(const SyncProvider& provider) {
    const auto tell = [&](const char* key) {
        screens.services.wireframe.ShowMessage(screens.Say(key, {provider.GetProviderName()}));
    };
    if (provider.IsLogged() && provider.IsSynced()) {
        provider.CanLogout() ? provider.Logout() : tell("overlay_logout_message");
        return;
    }
    if (provider.IsLogged()) return Synchronize(provider);
    tell("overlay_login_message");
    client->Login(provider.GetType(), WhileAlive(this, [this, &provider] { Synchronize(provider); }),
                  WhileAlive(this, [this, &provider](const std::string&) { Fail(provider.GetType()); }));
}

void ProviderSwitch::Synchronize(const SyncProvider& provider) {
    const Type type = provider.GetType();
    const auto& cache = screens.services.caches.PlayerCache;
    const auto fail = WhileAlive(this, [this, type] { Fail(type); });
    if (cache.GetSyncProviderId(type).empty()) {
        const auto takeName = [this](const std::string& name, const auto&) { player->SetupPlayerName(name); };
        return client->SyncAccount(
            type, WhileAlive(this, [this, type](const PlayerRecoveryInfo& other) { Ask(type, other); }), {},
            WhileAlive(this, takeName), fail);
    }
    const auto compare = [this, &provider, type](const PlayerRecoveryInfo& other) {
        if (other.PublicId.empty())
            Fail(type, screens.Say("popup_sync_account_duplicate_error_message", {provider.GetProviderName()}));
        else if (other.PublicId != screens.services.caches.PlayerCache.PublicId())
            Ask(type, other);
    };
    client->GetAccount(type, WhileAlive(this, compare), fail, true);
}

void ProviderSwitch::Ask(Type type, const PlayerRecoveryInfo& other) {
    screen.PresentViewController(
        popups.CreateSyncAccountConfirmationPopup(type, other, WhileAlive(this, [this, type] { LogOut(type); })));
}

void ProviderSwitch::Fail(Type type, const std::string& message) {
    screen.PresentViewController(popups.CreateSyncAccountErrorPopup(type, message));
}

void ProviderSwitch::LogOut(Type type) {
    client->Logout(type);
    screens.services.caches.PlayerCache.SetSyncProviderId(type, "");
}

}  // namespace Marrowvale
