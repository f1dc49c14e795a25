#include "screens/leagues/UIRankingViewController.h"

#include <algorithm>

#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "screens/hub/HubScreens.h"
#include "screens/hub/UIMainHubViewController.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;

UIRankingViewController::UIRankingViewController(UIRankingView& view, UIViewControllerFactory& screens,
                                                 UIMainHubViewController& hub, UI::ViewController& screen)
    : ViewControllerImplementation(view),
      screens(screens),
      hub(&hub),
      screen(screen),
      client(screens.services.clients.CreateRankingClient()) {
    view.ranking->cellClicked = [this](const auto& entry, auto& row) { CellClicked(entry, row); };
}

// Requests the current ranking. Until the back-end has responded, the page keeps showing the previous ranking.
void UIRankingViewController::Present() {
    requests.Add(*client, client->GetGlobalRanking(WhileAlive(this, [this](const Rows& best) { ShowAround(best); }),
                                                   WhileAlive(this, [this](const auto&...) { Fail(); })));
}

void UIRankingViewController::ShowAround(const Rows& best) {
    if (best.empty()) return CommitDatabase({});
    const auto join = [this, best](const Rows& around) { CommitDatabase(GlobalRanking::Join(best, around)); };
    const auto fail = [this, best](const auto&...) {
        const bool hasPlayer = std::ranges::any_of(best, &Metagame::UIRankingEntry::IsPlayer);
        hasPlayer ? CommitDatabase(GlobalRanking::Join(best, {})) : Fail();
    };
    requests.Add(*client, client->GetGlobalRankingAroundPlayer(WhileAlive(this, join), WhileAlive(this, fail)));
}

void UIRankingViewController::CommitDatabase(const GlobalRanking& ranking) {
    if (!TView().Object().IsActive()) return;
    TView().loadingView->SetActive(false);
    TView().ranking->SetWorldRanking(ranking.Shown(), ranking.rankingGap, ranking.lastGlobalIndex,
                                     screens.Say("ranking_positions_count", {std::to_string(ranking.rankingGap)}));
}

void UIRankingViewController::Fail() {
    TView().loadingView->SetActive(false);
    screens.services.wireframe.ShowMessage(screens.Say("popup_ranking_error_description"));
}

void UIRankingViewController::CellClicked(const Metagame::LeaguePlayerEntry& entry, Platform::RectTransform& row) {
    UIProfileTooltipView& tooltip = *TView().profileTooltip;
    if (entry.IsPlayer || !hub) return tooltip.Hide();
    tooltip.Setup(true, {}, WayToProfile(screens, screen, *hub, entry.PublicId));
    tooltip.CellClicked(row);
}

void UIRankingViewController::Dismiss() {
    requests.CancelRequests();
    TView().profileTooltip->Hide();
}

}  // namespace Marrowvale
