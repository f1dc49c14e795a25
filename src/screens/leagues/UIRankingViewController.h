#pragma once

#include "core/tasks/RequestCanceler.h"
#include "metagame/clients/people/RankingClient.h"
#include "platform/data/Fields.h"
#include "screens/leagues/GlobalRanking.h"
#include "screens/leagues/UILeagueRankingScrollView.h"
#include "screens/leagues/UIProfileTooltipView.h"
#include "ui/tabs/TabBarViewController.h"
#include "ui/views/RegularView.h"

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

class UIRankingView final : public UI::RegularView {
public:
    Platform::Ref<UILeagueRankingScrollView> ranking;
    Platform::Ref<UIProfileTooltipView> profileTooltip;
    Platform::Ref<Platform::SceneObject> loadingView;

    FIELDS(ranking, profileTooltip, loadingView)
};

// Shows the worldwide ranking by trophies: the best players, and the players around the local player.
class UIRankingViewController final : public UI::UITabBarItemViewController<UIRankingView> {
public:
    // `screen` presents the popups that this page opens.
    UIRankingViewController(UIRankingView& view, UIViewControllerFactory& screens, UIMainHubViewController& hub,
                            UI::ViewController& screen);

    void Present() override;
    void Dismiss() override;

private:
    using Rows = GlobalRanking::Rows;

    void ShowAround(const Rows& best);
    void CommitDatabase(const GlobalRanking& ranking);
    void Fail();
    void CellClicked(const Metagame::LeaguePlayerEntry& entry, Platform::RectTransform& row);

    UIViewControllerFactory& screens;
    const Platform::Ref<UIMainHubViewController> hub;
    UI::ViewController& screen;
    const std::unique_ptr<Metagame::RankingClient> client;
    Utils::RequestCancelerUtil requests;
};

}  // namespace Marrowvale
