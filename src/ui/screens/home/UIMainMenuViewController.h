#pragma once

#include "platform/stage/ui/text/Text.h"
#include "platform/stage/ui/widgets/Button.h"
#include "ui/framework/views/RegularView.h"
#include "ui/screens/hub/UIMainHubViewController.h"

namespace Marrowvale {

class UIMainMenuView final : public UI::RegularView {
public:
    Platform::Ref<Platform::Button> playButton, leagueView;
    Platform::Ref<Platform::Text> playLabel, playerName, txtLeagueName;
    // Ways to screens that may not be there.
    Platform::Ref<Platform::SceneObject> friendView, mail, loginPass, promotionActivityContent;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("playButton", self.playButton);
        visit("playLabel", self.playLabel);
        visit("playerName", self.playerName);
        visit("leagueView", self.leagueView);
        visit("txtLeagueName", self.txtLeagueName);
        visit("friendView", self.friendView);
        visit("mail", self.mail);
        visit("loginPass", self.loginPass);
        visit("promotionActivityContent", self.promotionActivityContent);
    }
};

// The hub's first page, and the way to the court: a tap on play asks whether the player may enter his best tour, opens its
// arena and looks for an opponent.
class UIMainMenuViewController final : public UI::UITabBarItemViewController<UIMainMenuView> {
public:
    UIMainMenuViewController(UIMainMenuView& view, UIViewControllerFactory& screens, UIMainHubViewController& hub);

    void Present() override;
    void Dismiss() override { observations.clear(); }
    void Back() override;

private:
    void PresentWhatIsDue();
    void ShowLeague();
    void PlayCallback();
    bool CanEnter(const Metagame::UITourInfoHolder& tour);
    void ShowMatchmaking(const Metagame::UITourInfoHolder& tour);
    // However a request to play ends, the next one can be made.
    void EndPlayRequest();
    void ShowQuitPopup();

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    std::vector<Platform::Subscription> observations;
    bool isPlayRequested = false;
    bool isLoaded = false;  // was shown before
};

}  // namespace Marrowvale
