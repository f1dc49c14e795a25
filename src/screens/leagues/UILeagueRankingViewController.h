#pragma once

#include "platform/data/Fields.h"
#include "screens/leagues/UILeagueRankingPopupView.h"
#include "screens/leagues/UIProfileTooltipView.h"
#include "ui/tabs/TabBarViewController.h"
#include "ui/views/RegularView.h"

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

class UILeagueRankingView final : public UI::RegularView {
public:
    Platform::Ref<UILeagueRankingScrollView> ranking;
    Platform::Ref<Platform::Picture> leagueImage;
    Platform::Ref<Platform::Text> leagueLabel, timeLabel;
    Platform::Ref<Platform::Button> viewDivisions;
    Platform::Ref<UIProfileTooltipView> profileTooltip;
    Platform::Ref<Platform::SceneObject> loadingView;
    // A panel that fills the free space below a short ranking. It shows the league's prizes, and a button to play for
    // them.
    Platform::Ref<Platform::RectTransform> climb;
    Platform::Ref<Platform::SceneObject> prizes;
    std::vector<Platform::Ref<Platform::SceneObject>> prize;
    std::vector<Platform::Ref<Platform::Text>> prizePlaces, prizeGems;
    Platform::Ref<Platform::Button> play;

    void ShowPrizes(const Metagame::LeagueInfoHolder& league, const Localization& texts);

    Platform::Event<> Updated;  // raised every frame
    void OnFrame() override { Updated(); }

    FIELDS(ranking, leagueImage, leagueLabel, timeLabel, viewDivisions, profileTooltip, loadingView, climb, prizes,
           prize, prizePlaces, prizeGems, play)
};

// Shows the ranking of the player's league, and the time until the league's week ends.
class UILeagueRankingViewController final : public UI::UITabBarItemViewController<UILeagueRankingView> {
public:
    // `screen` presents the popups that this page opens.
    UILeagueRankingViewController(UILeagueRankingView& view, UIViewControllerFactory& screens,
                                  UIMainHubViewController& hub, UI::ViewController& screen);

    void Present() override;
    void Dismiss() override { TView().profileTooltip->Hide(); }

private:
    void UpdateRemainingTime();
    void LayOutPrizePanel();
    void Play();
    void DisplayDivisionsView();
    void CellClicked(const Metagame::LeaguePlayerEntry& entry, Platform::RectTransform& row);

    UIViewControllerFactory& screens;
    const Platform::Ref<UIMainHubViewController> hub;
    UI::ViewController& screen;
};

}  // namespace Marrowvale
