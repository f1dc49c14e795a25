#pragma once

#include "modules/monitoring/IGameMonitor.h"
#include "platform/loop/CoroutineUtil.h"
#include "screens/guild/UIGuildView.h"
#include "screens/hub/HubTabs.h"
#include "social/guild/GuildController.h"

namespace Marrowvale {

class UIGuildListViewController;
class UIGuildMainViewController;
class UIViewControllerFactory;

// The hub's guild page. Shows the player's guild, if they have one, and a list of other guilds.
class UIGuildViewController final : public UI::UITabBarItemViewController<UIGuildView> {
public:
    UIGuildViewController(UIGuildView& view, UIViewControllerFactory& screens,
                          const HubPageRequest<HubTab::Guild>& request);

    void Present() override;
    void Dismiss() override;
    void OnApplicationFocus(bool focused) override;

private:
    static constexpr const char* Location = "Guild";

    // Recreates the sections for the player's current guild.
    void Setup();
    void PresentSections();
    void OnAccountLoaded();
    void ForceRefresh(const Guild::GuildController::Section& section);
    // Updates the badges that show the number of unseen chat messages.
    void OnCount(int32_t count);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    Guild::GuildController& guild;
    Platform::CoroutineUtil routines;
    const std::unique_ptr<Monitoring::IGameMonitor> fpsMonitor, viewOpenMonitor;
    Platform::Ref<UIGuildMainViewController> mainViewController;  // null if the player has no guild
    Platform::Ref<UIGuildListViewController> listViewController;
    std::string guildId;  // the guild that the sections were created for
    bool isShown = false;
    Platform::Subscription counting, refreshing;
};

}  // namespace Marrowvale
