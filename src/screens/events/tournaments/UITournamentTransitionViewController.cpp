#include "screens/events/tournaments/UITournamentTransitionViewController.h"

#include "core/logging/ExceptionReports.h"
#include "core/net/PitayaCodes.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "screens/events/tournaments/UITournamentRewardViewController.h"
#include "screens/hub/UIMainHubViewController.h"
#include "ui/views/Framework.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;

UITournamentTransitionViewController::UITournamentTransitionViewController(UITournamentTransitionView& view,
                                                                           UIViewControllerFactory& screens,
                                                                           const TournamentTransitionRequest& request)
    : ViewControllerImplementation(view),
      screens(screens),
      hub(&request.hub),
      events(screens.services.clients.CreateEventsClient()),
      tournament(request.tournament) {}

// Shows the result of the latest round, and the player's prize after the final. Each result is shown only once, except
// that the final's result and prize are shown again until the player has claimed the prize.
void UITournamentTransitionViewController::Present() {
    auto& cache = screens.services.caches.TournamentCache;
    const auto* last = tournament ? tournament->LastBracket() : nullptr;
    if (last && cache.ShouldShowTournamentDisqualificationTransition()) {
        EnqueueResult(*last, State::Disqualified, [this, last] {
            screens.services.caches.TournamentCache.SeenTournamentDisqualificationTransition(*tournament);
            screens.services.analytics.SeenTournamentRoundResult(*tournament, *last, true);
        });
    } else if (last && cache.ShouldShowTournamentRewardsTransition()) {
        if (TournamentRewardOf(*tournament)) {
            EnqueueResult(*last, State::Final, {});
            EnqueueReward();
        } else {
            EnqueueResult(*last, State::Final, [this] { events->ClaimTournamentRewards({}, {}); });
        }
    } else if (last && cache.ShouldShowTournamentQualificationTransition()) {
        // Players who signed up directly for the final have no earlier round to show.
        const auto* promoted = tournament->PromotedBracket();
        leadsToEvents = promoted && !promoted->Players.empty();
        if (leadsToEvents) {
            const bool isInFinal = last->Round.RoundType() == Metagame::TournamentRoundType::Final;
            EnqueueResult(*promoted, isInFinal ? State::Qualified : State::NextRound, [this, promoted] {
                screens.services.caches.TournamentCache.SeenTournamentQualificationTransition(*tournament);
                screens.services.analytics.SeenTournamentRoundResult(*tournament, *promoted, false);
            });
        }
    }
    DisplayNext();
}

void UITournamentTransitionViewController::Dismiss() {
    if (hub) hub->Camera().SetCameraActive(true);
}

void UITournamentTransitionViewController::EnqueueResult(const Metagame::TournamentBracketInfo& bracket, State state,
                                                         std::function<void()> onShow) {
    hub->Camera().SetCameraActive(false);  // not earlier, because without a result, the hub stays visible
    auto& result = UI::Framework::Of(GetEngine())
                       .Create<UITournamentRoundEndViewController>("TournamentRoundEndView", screens, *hub, *tournament,
                                                                   bracket, state);
    Subscribe(result.Continued, [this] { DisplayNext(); });
    EnqueueViewController(result, std::move(onShow));
}

void UITournamentTransitionViewController::EnqueueReward() {
    auto& reward =
        UI::Framework::Of(GetEngine())
            .Create<UITournamentRewardViewController>("TournamentRewardView", screens, hub->Wallet(), *tournament);
    claim = reward.TView().claim;
    Subscribe(reward.Claimed, [this] { ClaimReward(); });
    EnqueueViewController(reward);
}

void UITournamentTransitionViewController::ClaimReward() {
    // If there is nothing to claim, the player has already tapped the button, or has claimed the prize on another
    // device since this screen was opened.
    if (!screens.services.caches.TournamentCache.ShouldShowTournamentRewardsTransition()) return GoOn();
    const auto asked = claim->DisableWhileHeld();
    const auto fail = [this](const std::string& code, const auto&) {
        // The player already has the prize, for example because they claimed it on another device. Just continue,
        // because the refusal also causes the account to be reloaded.
        if (code == Server::PitayaCodes::AlreadyClaimed) return GoOn();
        screens.services.wireframe.ShowMessage(screens.Say("popup_title_error"));
        ReportError("claim tournament reward failed for " + code);
    };
    events->ClaimTournamentRewards(WhileAlive(this, [this, asked](const auto& prize) { Fly(prize); }),
                                   WhileAlive(this, fail));
}

void UITournamentTransitionViewController::Fly(const Metagame::MetagamePrize& prize) {
    screens.services.analytics.CollectedTournamentRewards(*tournament, prize.HardCurrency, prize.SoftCurrency);
    const auto next = WhileAlive(this, [this] { GoOn(); });
    if (!hub || (prize.HardCurrency <= 0 && prize.SoftCurrency <= 0)) return next();
    if (prize.HardCurrency > 0) return hub->Wallet().RunGemsAnimation(prize.HardCurrency, {}, next);
    hub->Wallet().RunCoinsAnimation(prize.SoftCurrency, {}, next);
}

// Continues with the next screen. Ignores a second call, which happens if the player taps before the coins' animation
// has ended.
void UITournamentTransitionViewController::GoOn() {
    if (!std::exchange(isOver, true)) DisplayNext();
}

void UITournamentTransitionViewController::FinishedDisplaying() {
    if (hub && leadsToEvents) hub->GoTo(HubTab::Events);
    // If this tournament is over, reload the events, because the next tournament might have started before the player
    // saw this result.
    if (tournament && tournament->Tournament.RemainingRemovalTime() <= 0) events->RefreshEvents();
}

}  // namespace Marrowvale
