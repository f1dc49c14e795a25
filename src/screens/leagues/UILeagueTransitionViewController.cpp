#include "screens/leagues/UILeagueTransitionViewController.h"

#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/leagues/UILeagueDivisionsViewController.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

using Platform::WhileAlive;

UILeagueTransitionViewController::UILeagueTransitionViewController(UILeagueTransitionView& view,
                                                                   UIViewControllerFactory& screens,
                                                                   const LeagueTransitionRequest& request)
    : ViewControllerImplementation(view), screens(screens), hub(&request.hub) {}

void UILeagueTransitionViewController::Present() {
    hub->Camera().SetCameraActive(false);
    const Metagame::PlayerLeagueInfo oldLeague = screens.services.caches.LeagueCache.GetCurrentLeague();
    const auto show = [this, oldLeague](const auto& reward, const auto& ranking, const auto& newLeague) {
        ReportStanding(oldLeague, reward, ranking);
        ShowChange(oldLeague.Type, reward, ranking, newLeague.Type);
    };
    screens.services.clients.CreateMetagameLeaguesClient()->ChangeLeague(WhileAlive(this, show),
                                                                         WhileAlive(this, [this] { Close(); }));
}

void UILeagueTransitionViewController::ReportStanding(const Metagame::PlayerLeagueInfo& oldLeague,
                                                      const Metagame::PurchaseReward& reward,
                                                      const Metagame::LeagueRankingInfo& ranking) const {
    auto& analytics = screens.services.analytics;
    const auto& cache = screens.services.caches.LeagueCache;
    const auto players = static_cast<int32_t>(ranking.Entries.size());
    const bool advanced = cache.Type() != oldLeague.Type && cache.HasReachedLeague(oldLeague.Type);
    reward.PackReward.HasHardCurrency()
        ? analytics.ShowLeagueStandingWithPrize(players, oldLeague.Type, oldLeague.LeagueId, advanced)
        : analytics.ShowLeagueStandingWithoutPrize(players, oldLeague.Type, oldLeague.LeagueId, advanced);
}

void UILeagueTransitionViewController::ShowChange(const std::string& oldLeagueType,
                                                  const Metagame::PurchaseReward& reward,
                                                  const Metagame::LeagueRankingInfo& ranking,
                                                  const std::string& newLeagueType) {
    auto& framework = UI::Framework::Of(GetEngine());
    const auto next = WhileAlive(this, [this] { DisplayNext(); });
    if (!ranking.Entries.empty()) {
        auto& lastWeek = framework.Create<UILeagueLastWeekPopupViewController>(
            "LeagueRankingPopupView", screens, hub->Wallet(), reward.PackReward.HardCurrency);
        lastWeek.onExit = next;
        EnqueueViewController(lastWeek,
                              [&lastWeek, oldLeagueType, ranking] { lastWeek.Setup(oldLeagueType, ranking); });
    }
    auto& divisions = framework.Create<UILeagueDivisionsViewController>("LeagueDivisionsView", screens.services);
    divisions.onExit = next;
    EnqueueViewController(divisions, [&divisions, oldLeagueType, newLeagueType] {
        divisions.SetupChangeLeague(oldLeagueType, newLeagueType);
    });
    DisplayNext();
}

void UILeagueTransitionViewController::Dismiss() {
    if (hub) hub->Camera().SetCameraActive(true);
}

void UILeagueLastWeekPopupViewController::Setup(const std::string& leagueType,
                                                const Metagame::LeagueRankingInfo& ranking) {
    TView().Setup(screens.services.configs.LeaguesConfig.GetLeagueInfo(leagueType), ranking, screens.services.texts);
}

void UILeagueLastWeekPopupViewController::Present() {
    wallet.AddStaticOnView(GetView());
    wallet.RunGemsAnimation(gems, {}, {});
}

}  // namespace Marrowvale
