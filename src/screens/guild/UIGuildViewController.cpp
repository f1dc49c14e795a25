#include "screens/guild/UIGuildViewController.h"

#include "modules/monitoring/MonitorManager.h"
#include "screens/guild/home/UIGuildMainViewController.h"
#include "screens/guild/list/UIGuildListViewController.h"
#include "screens/hub/UIMainHubViewController.h"
#include "social/chat/ChatController.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

UIGuildViewController::UIGuildViewController(UIGuildView& view, UIViewControllerFactory& screens,
                                             const HubPageRequest<HubTab::Guild>& request)
    : ViewControllerImplementation(view),
      screens(screens),
      hub(request.hub),
      guild(*Guild::GuildController::Instance(GetEngine())),
      routines(view),
      fpsMonitor(Monitoring::MonitorManager::CreateHistogramMonitor(GetEngine(), routines, screens.services.analytics)),
      viewOpenMonitor(Monitoring::MonitorManager::CreateOpenViewDurationMonitor(screens.services.analytics)) {
    Subscribe(view.SectionSelected, [this](int) { guild.ShownAllPendingShow(); });
    Subscribe(guild.AccountLoaded, [this] { OnAccountLoaded(); });
    Setup();
    counting = guild.PendingShowCnt.Observe([this](int32_t count) { OnCount(count); });
}

void UIGuildViewController::Setup() {
    TView().ClearAllSections();
    guildId = guild.GuildId();
    auto& framework = UI::Framework::Of(GetEngine());
    mainViewController = nullptr;
    if (guild.HasGuild()) {
        mainViewController = &framework.Create<UIGuildMainViewController>("GuildMainView", screens, hub);
        TView().AddSection(mainViewController->GetView(), screens.Say("guild_section_home"));
    }
    listViewController = &framework.Create<UIGuildListViewController>("GuildListView", screens, hub);
    TView().AddSection(listViewController->GetView(), screens.Say("guild_section_list"));
    guild.NeedRefresh = false;
}

void UIGuildViewController::PresentSections() {
    if (mainViewController) mainViewController->Present();
    listViewController->Present();
}

void UIGuildViewController::Present() {
    viewOpenMonitor->Start(Location);
    fpsMonitor->Start(Location);
    isShown = true;
    // Recreate the sections if the player has joined or left a guild while another page was shown.
    if (guildId != guild.GuildId()) Setup();
    PresentSections();
    OnCount(0);
    hub.Camera().SetCameraActive(false);
    constexpr float AboveTheChatsField = 150.0f;
    screens.services.wireframe.RaiseMessages(AboveTheChatsField);
    refreshing = guild.ForceRefreshAction.Add([this](const auto& section) { ForceRefresh(section); });
    viewOpenMonitor->Complete();
}

// After a reconnect, checks whether the player has joined or left a guild. Leaders might have accepted or removed the
// player while there was no connection.
void UIGuildViewController::OnAccountLoaded() {
    // While another page is shown, only update the number at this page's tab.
    if (!isShown) return guild.HasGuild() ? guild.CacheGuildInfo() : guild.ClearGuildInfo();
    if (guildId == guild.GuildId()) return guild.CacheGuildInfo();
    Chat::ChatController::Instance(GetEngine())->Disconnect();
    if (!guild.HasGuild()) guild.ShowMessage("guild_no_longer_in");
    ForceRefresh(typeid(UIGuildMainView));
}

void UIGuildViewController::Dismiss() {
    if (!std::exchange(isShown, false)) return;
    refreshing.End();
    hub.Camera().SetCameraActive(true);
    screens.services.wireframe.RaiseMessages(0.0f);
    fpsMonitor->Complete();
}

// Refreshes the chat when the window gets the focus, because the texts that say how old each message is are outdated by
// then.
void UIGuildViewController::OnApplicationFocus(bool focused) {
    if (focused) Chat::ChatController::Instance(GetEngine())->NotifyRefreshChat(true);
}

void UIGuildViewController::ForceRefresh(const Guild::GuildController::Section& section) {
    Setup();
    PresentSections();
    const bool wantsList = section == typeid(UIGuildListView) && mainViewController;
    TView().ScrollToSection(wantsList ? 1 : 0, false);
}

void UIGuildViewController::OnCount(int32_t count) {
    auto& tab = *hub.TView().tab.at(static_cast<size_t>(HubTab::Guild));
    if (isShown || count < 1) {
        tab.DeactivateBadge();
    } else {
        tab.ActivateBadge(std::to_string(count), UIMainHubTabBarItemView::BadgeType::Red);
    }
    if (!mainViewController) return;
    // Messages that arrive while the player looks at the chat count as seen.
    if (isShown && count > 0 && TView().CurrentIndex() == 0) return guild.ShownAllPendingShow();
    TView().SetGiftAlter(0, count > 0);
}

}  // namespace Marrowvale
