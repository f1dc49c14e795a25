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

// The hub's page of the guilds: the player's own, if he has one, and the others.
class UIGuildViewController final : public UI::UITabBarItemViewController<UIGuildView> {
public:
    UIGuildViewController(UIGuildView& view, UIViewControllerFactory& screens,
                          const HubPageRequest<HubTab::Guild>& request);

    void Present() override;
    void Dismiss() override;
    void OnApplicationFocus(bool focused) override;

private:
    static constexpr const char* Location = "Guild";

    // Makes the sections anew.
    void Setup();
    void PresentSections();
    void OnAccountLoaded();
    void ForceRefresh(const Guild::GuildController::Section& section);
    // Of lines that the player has not seen.
    void OnCount(int32_t count);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    Guild::GuildController& guild;
    Platform::CoroutineUtil routines;
    const std::unique_ptr<Monitoring::IGameMonitor> fpsMonitor, viewOpenMonitor;
    Platform::Ref<UIGuildMainViewController> mainViewController;  // none without a guild
    Platform::Ref<UIGuildListViewController> listViewController;
    std::string guildId;  // that the sections were made for
    bool isShown = false;
    Platform::Subscription counting, refreshing;
};

}  // namespace Marrowvale
