#include "screens/leagues/UILeagueRankingViewController.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "model/text/MetagameUtil.h"
#include "platform/scene/WhileAlive.h"
#include "screens/hub/HubScreens.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/hub/home/UIMainMenuViewController.h"
#include "screens/leagues/UILeagueDivisionsViewController.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

void UILeagueRankingView::ShowPrizes(const Metagame::LeagueInfoHolder& league, const Localization& texts) {
    using Metagame::MetagameUtil::FormatOrdinal;
    const auto& rewards = league.RewardInfos;
    for (size_t i = 0; i < prize.size(); ++i) {
        prize[i]->SetActive(i < rewards.size());
        if (i >= rewards.size()) continue;
        const auto& [first, last, gems] = rewards[i];
        const std::string places =
            FormatOrdinal(first, texts) + (last > first ? " - " + FormatOrdinal(last, texts) : "");
        prizePlaces[i]->SetText(texts.GetLocalizedString("league_prize_places", {places}));
        prizeGems[i]->SetText(std::to_string(gems));
    }
}

UILeagueRankingViewController::UILeagueRankingViewController(UILeagueRankingView& view,
                                                             UIViewControllerFactory& screens,
                                                             UIMainHubViewController& hub, UI::ViewController& screen)
    : ViewControllerImplementation(view), screens(screens), hub(&hub), screen(screen) {
    view.ranking->cellClicked = [this](const auto& entry, auto& row) { CellClicked(entry, row); };
    Subscribe(view.Updated, [this] {
        UpdateRemainingTime();
        LayOutPrizePanel();
    });
    Subscribe(view.play->onClick, [this] { Play(); });
    Subscribe(view.viewDivisions->onClick, [this] { DisplayDivisionsView(); });
}

void UILeagueRankingViewController::Present() {
    const ScreenServices& services = screens.services;
    const auto& league = services.caches.LeagueCache;
    TView().leagueLabel->SetText(screens.SayName(league.NameKey()));
    ShowCrest(*TView().leagueImage, league.Type());
    UpdateRemainingTime();
    TView().loadingView->SetActive(true);
    const auto show = [this](const Metagame::LeagueRankingInfo& ranking) {
        const ScreenServices& services = screens.services;
        TView().loadingView->SetActive(false);
        const auto& league = services.configs.LeaguesConfig.GetLeagueInfo(services.caches.LeagueCache.Type());
        TView().ranking->SetRankingInfo(ranking, league);
        TView().ShowPrizes(league, services.texts);
    };
    const auto fail = [this] {
        TView().loadingView->SetActive(false);
        screens.services.wireframe.ShowMessage(screens.Say("popup_ranking_error_description"));
    };
    services.clients.CreateMetagameLeaguesClient()->LoadRanking(Platform::WhileAlive(this, show),
                                                                Platform::WhileAlive(this, fail));
}

void UILeagueRankingViewController::UpdateRemainingTime() {
    const auto& league = screens.services.caches.LeagueCache;
    // Only say that the league has ended. The hub shows the final results when the player opens the rankings again.
    if (league.LeagueExpired()) return TView().timeLabel->SetText(screens.Say("notification_league_ended"));
    const std::chrono::seconds left(league.LeagueSecondsLeft());
    TView().timeLabel->SetText(screens.Say(
        "league_time_left", {Metagame::MetagameUtil::PrettyStringFromSeconds(left, screens.services.texts)}));
}

// Shows a play button below the ranking if there is enough free space. Adds the prizes only if they don't overlap.
void UILeagueRankingViewController::LayOutPrizePanel() {
    constexpr float Gap = 40.0f, Pages = 170.0f, Button = 160.0f, LeastWithPrizes = 780.0f, Most = 1130.0f;
    Platform::RectTransform& climb = *TView().climb;
    const float room = TView().ranking->FreeHeight() - 2.0f * Gap;
    const bool hasPrizes = room >= LeastWithPrizes;
    const float height = hasPrizes ? std::min(room, Most) : Button;
    climb.Object().SetActive(room >= Button);
    TView().prizes->SetActive(hasPrizes);
    climb.SetSize(Platform::Axis::Vertical, height);
    const float below = hasPrizes ? (room - height) / 2.0f : 0.0f;
    climb.SetAnchoredPosition({climb.AnchoredPosition().x, Pages + Gap + below});
}

void UILeagueRankingViewController::Play() {
    const auto home = hub;  // copy it, because closing the screen destroys this page
    screen.Close();
    if (!home) return;
    home->GoTo(HubTab::Home);
    if (auto* page = home->FindViewController<UIMainMenuViewController>()) page->Play();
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
