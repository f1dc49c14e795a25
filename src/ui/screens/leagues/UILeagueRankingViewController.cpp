#include "ui/screens/leagues/UILeagueRankingViewController.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "metagame/model/text/MetagameUtil.h"
#include "platform/scene/WhileAlive.h"
#include "ui/framework/wireframe/UITennisSceneWireframe.h"
#include "ui/screens/hub/HubScreens.h"
#include "ui/screens/hub/UIMainHubViewController.h"
#include "ui/screens/leagues/UILeagueDivisionsViewController.h"

namespace Marrowvale {

UILeagueRankingViewController::UILeagueRankingViewController(UILeagueRankingView& view,
                                                             UIViewControllerFactory& screens,
                                                             UIMainHubViewController& hub, UI::ViewController& screen)
    : ViewControllerImplementation(view), screens(screens), hub(&hub), screen(screen) {
    view.ranking->cellClicked = [this](const auto& entry, auto& row) { CellClicked(entry, row); };
    Subscribe(view.Updated, [this] { UpdateRemainingTime(); });
    Subscribe(view.viewDivisions->onClick, [this] { DisplayDivisionsView(); });
}

void UILeagueRankingViewController::Present() {
    const ScreenServices& services = screens.services;
    const auto& league = services.caches.LeagueCache;
    TView().leagueLabel->SetText(screens.Say(league.NameKey()));
    ShowCrest(*TView().leagueImage, league.Type());
    UpdateRemainingTime();
    TView().loadingView->SetActive(true);
    const auto show = [this](const Metagame::LeagueRankingInfo& ranking) {
        const ScreenServices& services = screens.services;
        TView().loadingView->SetActive(false);
        TView().ranking->SetRankingInfo(
            ranking, services.configs.LeaguesConfig.GetLeagueInfo(services.caches.LeagueCache.Type()));
    };
    const auto fail = [this] {
        screens.services.wireframe.ShowMessage(screens.Say("popup_ranking_error_description"));
    };
    services.clients.CreateMetagameLeaguesClient()->GetTopnLeague(Platform::WhileAlive(this, show),
                                                                  Platform::WhileAlive(this, fail));
}

void UILeagueRankingViewController::UpdateRemainingTime() {
    const std::chrono::seconds left(std::max(screens.services.caches.LeagueCache.LeagueSecondsLeft(), 0));
    TView().timeLabel->SetText(screens.Say(
        "league_time_left", {Metagame::MetagameUtil::PrettyStringFromSeconds(left, screens.services.texts)}));
}

void UILeagueRankingViewController::CellClicked(const Metagame::LeaguePlayerEntry& entry,
                                                Platform::RectTransform& row) {
    UIProfileTooltipView& tooltip = *TView().profileTooltip;
    if (entry.IsPlayer || !hub) return tooltip.Hide();
    tooltip.Setup(false, {}, WayToProfile(screens, screen, *hub, entry.PublicId));
    tooltip.CellClicked(row);
}

void UILeagueRankingViewController::DisplayDivisionsView() {
    const ScreenServices& services = screens.services;
    auto& divisions =
        UI::Framework::Of(GetEngine()).Create<UILeagueDivisionsViewController>("LeagueDivisionsView", services);
    divisions.Setup(services.caches.LeagueCache.Type());
    screen.PresentViewController(divisions);
}

}  // namespace Marrowvale
