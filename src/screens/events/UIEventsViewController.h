#pragma once

#include "metagame/caches/account/LifetimeEvents.h"
#include "metagame/clients/events/EventsClient.h"
#include "modules/monitoring/IGameMonitor.h"
#include "platform/data/Fields.h"
#include "platform/loop/CoroutineUtil.h"
#include "screens/events/tournaments/UITournamentGroundView.h"
#include "screens/events/tournaments/UITournamentTimelineView.h"
#include "screens/hub/HubTabs.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/RegularView.h"

namespace Marrowvale {

class UIMainHubTabBarItemView;
class UIMainHubViewController;
class UIViewControllerFactory;

class UIEventsView final : public UI::RegularView {
public:
    using Text = Platform::Ref<Platform::Text>;
    using Part = Platform::Ref<Platform::SceneObject>;

    Platform::Ref<Platform::Button> tournamentCard, tournamentRules, bullseyeCard, bullseyeRules;
    Part tournamentLock, tournamentPrize, tournamentOffer, tournamentClosed;
    Part bullseyeLock, bullseyePlay, bullseyeClosed;
    Text tournamentName, tournamentTime, tournamentAction, tournamentGems, bullseyeTime, bullseyeDates;
    Platform::Ref<UITournamentTimelineView> steps;

    Platform::Event<> Updated;  // every frame
    void OnFrame() override { Updated(); }

    FIELDS(tournamentCard, tournamentRules, bullseyeCard, bullseyeRules, tournamentLock, tournamentPrize,
           tournamentOffer, tournamentClosed, bullseyeLock, bullseyePlay, bullseyeClosed, tournamentName,
           tournamentTime, tournamentAction, tournamentGems, bullseyeTime, bullseyeDates, steps)
};

// The hub's page of the events, with a card for each, which stays locked while there is none.
class UIEventsViewController final : public UI::UITabBarItemViewController<UIEventsView>, public IHubEventsPage {
public:
    UIEventsViewController(UIEventsView& view, UIViewControllerFactory& screens,
                           const HubPageRequest<HubTab::Events>& request);

    void Present() override;
    void Dismiss() override;
    // Nothing happens for one that has ended; one that the player may not enter stays closed.
    void GotoActivity(ActivityName activity, bool hasSignedTournament) override;

private:
    bool IsThere(ActivityName activity) const;
    void Tap(ActivityName activity);
    void GotoBullseye();
    void GotoTournament(bool hasSigned);
    // The one that he takes part in, or the next one.
    std::shared_ptr<const Metagame::TournamentInfo> ShownTournament() const;
    bool HasUnlockedTournaments() const;
    bool HasBullseye() const;
    bool IsRoundSettled() const;
    bool IsBullseyeOpen() const;  // to this player, or soon
    void ShowCards();
    void ShowBullseye();
    void ShowTournament();
    // Of a round that has ended.
    void PresentResults();
    // That there is something new is said once a day, until the player has looked; a free try as long as there is one.
    void UpdateTabBarItem();
    bool ShowNews(UIMainHubTabBarItemView& tab) const;
    void Update();
    void RefreshSoon();

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    const std::unique_ptr<Metagame::EventsClient> events;
    Metagame::LifetimeEvents lifetimeEvents;
    Platform::CoroutineUtil routines;
    const std::unique_ptr<Monitoring::IGameMonitor> monitor;
    std::shared_ptr<const Metagame::TournamentInfo> shown;  // on its card
    bool hasNews = false;
    double nextRefresh = 0.0;  // of what has ended
    std::vector<Platform::Subscription> observations;
};

}  // namespace Marrowvale
